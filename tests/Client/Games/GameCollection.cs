namespace Mofeng.Tests.Client;

/// <summary>
/// There can be only one game in a process, so tests that need it run one after the other: <c>[Collection(GameCollection.Name)]</c>.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class GameCollection
{
    public const string Name = "Game";
}
