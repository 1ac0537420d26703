namespace Mofeng.Tests.Client;

/// <summary>The game is one in a process, so its tests take turns: <c>[Collection(GameCollection.Name)]</c>.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class GameCollection
{
    public const string Name = "Game";
}
