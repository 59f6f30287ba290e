using System.Collections.Generic;

namespace Vantro.Client.Settings.Runtime;

/// <summary>
/// A setting that is always read from the device itself. Until it is initialised it answers its default and can't be changed.
/// </summary>
public abstract class BaseUserSetting<T> : IUserSetting<T> where T : notnull
{
    protected readonly string _key;
    T _previousValue;

    protected BaseUserSetting()
    {
        _key = $"QualityManager/{GetType().Name}";
        _previousValue = GetDefault();
    }

    public bool Initialized { get; private set; }
    public bool IsOverridden => Initialized && !AreEqual(Get(), GetDefault());

    /// <summary>The player has chosen it.</summary>
    public bool IsStored => Preferences.Has(_key);

    int IUserSetting.InitOrder => (int)InitOrder;

    public virtual UserSettingInitOrder InitOrder => UserSettingInitOrder.Quality;

    public virtual void Init()
    {
        if (Initialized)
            return;
        Initialized = true;
        // A default isn't stored: another quality level may have another.
        var value = LoadRawSetting();
        if (!AreEqual(value, Get()))
            SetRawSetting(value);
    }

    public abstract T GetDefault();

    public virtual T Get() => Initialized ? GetRawSetting() : GetDefault();

    public virtual bool Set(T value)
    {
        if (!Initialized || AreEqual(value, Get()))
            return false;
        SetRawSetting(value);
        SaveRawSetting(value);
        return true;
    }

    /// <summary>Isn't stored: a game that ends meanwhile starts with the player's own value.</summary>
    public void Push(T value)
    {
        if (!Initialized)
            return;
        _previousValue = Get();
        if (!AreEqual(value, _previousValue))
            SetRawSetting(value);
    }

    public void Restore()
    {
        if (!Initialized)
            return;
        Set(_previousValue);
        _previousValue = GetDefault();
    }

    /// <summary>Nothing stays stored: another quality level may have another default.</summary>
    public void RestoreDefault()
    {
        if (!Initialized)
            return;
        Set(GetDefault());
        Preferences.Delete(_key);
    }

    object IUserSetting.GetDefault() => GetDefault();
    object IUserSetting.Get() => Get();
    bool IUserSetting.Set(object value) => value != null && Initialized && Set((T)value);
    void IUserSetting.Push(object value) => Push((T)value);

    /// <summary>Applies it to the device.</summary>
    protected abstract void SetRawSetting(T value);

    /// <summary>What the device does now.</summary>
    protected abstract T GetRawSetting();

    protected abstract void SaveRawSetting(T value);
    protected abstract T LoadRawSetting();

    static bool AreEqual(T one, T other) => EqualityComparer<T>.Default.Equals(one, other);
}
