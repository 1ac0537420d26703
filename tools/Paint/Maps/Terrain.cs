namespace Mofeng.Paint.Maps;

/// <summary>The signs with which maps are drawn in content/maps.</summary>
public static class Terrain
{
    public const char Grass = '.', Herbs = ',', Road = ':', Paving = '_', Planks = '=';
    public const char Water = '~', Cloud = 'c', Reeds = 'r';
    public const char Tree = 'T', Pine = 'P', Bamboo = 'B', Blossom = 'Q', Ginkgo = 'G', Dead = 'D', Bush = 'v';
    public const char Rock = 'R', Cliff = 'M';
    public const char TiledHouse = 'H', BrownHouse = 'K', Cottage = 'h', Hall = 'A', SunkenRoof = 'U', Ruin = 'X';
    public const char Wall = 'w', Fence = 'f', Stakes = 's', Stall = 'S', Goods = 'b';

    /// <summary>Ground under a thing of the map, such as a well or a cart, on which the hero cannot walk.</summary>
    public const char Taken = 'o';

    /// <summary>In a drawing, this stands for the sign that the map's text names as "fill".</summary>
    public const char Fill = '#';

    private const string Walked = ".,:_=";
    private const string Blocking = "o~crTPBQGDvRMHKhAUXwfsSb";
    private const string Built = "HKhAUXwfsSb";

    public static bool IsOpen(char sign) => Walked.Contains(sign);

    public static bool IsKnown(char sign) => IsOpen(sign) || Blocking.Contains(sign);

    /// <summary>Whether people have built it. Such a sign is not continued outside the drawing.</summary>
    public static bool IsBuilt(char sign) => Built.Contains(sign);
}
