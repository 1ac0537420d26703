namespace Mofeng.Paint.Maps;

/// <summary>The signs that maps are drawn with in content/maps.</summary>
public static class Terrain
{
    public const char Grass = '.', Herbs = ',', Road = ':', Paving = '_', Planks = '=';
    public const char Water = '~', Cloud = 'c', Reeds = 'r';
    public const char Tree = 'T', Pine = 'P', Bamboo = 'B', Blossom = 'Q', Ginkgo = 'G', Dead = 'D', Bush = 'v';
    public const char Rock = 'R', Cliff = 'M';
    public const char TiledHouse = 'H', BrownHouse = 'K', Cottage = 'h', Hall = 'A', SunkenRoof = 'U', Ruin = 'X';
    public const char Wall = 'w', Fence = 'f', Stakes = 's', Stall = 'S', Goods = 'b';

    /// <summary>Bare ground that a thing of the map takes up: a well, a cart.</summary>
    public const char Taken = 'o';

    /// <summary>Stands for the map's own "fill" sign.</summary>
    public const char Fill = '#';

    private const string Walked = ".,:_=";
    private const string Blocking = "o~crTPBQGDvRMHKhAUXwfsSb";
    private const string Built = "HKhAUXwfsSb";

    public static bool IsOpen(char sign) => Walked.Contains(sign);

    public static bool IsKnown(char sign) => IsOpen(sign) || Blocking.Contains(sign);

    /// <summary>Made by people: it ends where it ends, and is not carried on beyond the map.</summary>
    public static bool IsBuilt(char sign) => Built.Contains(sign);
}
