namespace Mofeng.Client.Game;

/// <summary>A class with only one object, which is made when it is first used.</summary>
public abstract class Singleton<T> where T : class, new()
{
    protected static T? _instance;

    public static T Instance => _instance ??= new T();
}
