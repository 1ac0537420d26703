using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>A component that exists only once: it is taken from a page that holds it, or made when it is first used.</summary>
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
