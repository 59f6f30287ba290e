namespace Vantro.Client.Settings.Runtime;

/// <summary>A value that the client applies to the device and keeps.</summary>
public interface IUserSetting
{
    bool IsOverridden { get; }
    int InitOrder { get; }
    bool Initialized { get; }

    void Init();
    object GetDefault();
    object Get();

    /// <summary>False when nothing had to be done.</summary>
    bool Set(object value);

    /// <summary>Sets it for a while, until <see cref="Restore"/>.</summary>
    void Push(object value);

    void Restore();
    void RestoreDefault();
}

public interface IUserSetting<T> : IUserSetting
{
    new T GetDefault();
    new T Get();
    bool Set(T value);
    void Push(T value);
}
