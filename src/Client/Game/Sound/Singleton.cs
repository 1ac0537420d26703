namespace Mofeng.Client.Game;

/// <summary>A plain object of which there is one, made on first use.</summary>
public abstract class Singleton<T> where T : class, new()
{
    protected static T? _instance;

    public static T Instance => _instance ??= new T();
}
