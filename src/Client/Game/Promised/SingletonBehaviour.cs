using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>A component of which there is one: the one that a page holds, else one made on first use.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>, new()
{
    private static T? _instance;

    public static T Instance => _instance.Alive() ?? (_instance = Find(StGame.GetInstance().Stage.Canvas) ?? Make());

    private static T Make() => new Element(typeof(T).Name, StGame.GetInstance().Stage.Canvas).Add<T>();

    private static T? Find(Element element)
    {
        if (element.GetOrNull<T>() is { } found)
            return found;
        foreach (var child in element.Children)
            if (Find(child) is { } below)
                return below;
        return null;
    }
}
