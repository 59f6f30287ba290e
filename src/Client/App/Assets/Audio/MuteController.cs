using System;

namespace Vantro.Client.Audio;

/// <summary>Silences a part of the sound. The choice follows the player, so it is read again after the sign-in.</summary>
public abstract class MuteController<T> : MonoSingleton<T> where T : MuteController<T>, new()
{
    bool _mute;

    public bool Mute
    {
        get => _mute;
        set
        {
            Apply(value);
            PersistentPrefsManager.Instance.SetBool(MuteSettingKey, value, true);
        }
    }

    protected abstract string MuteSettingKey { get; }
    protected abstract AudioComponent[] Muted { get; }

    protected override void Initialize()
    {
        Read();
        PersistentPrefsManager.InitialisedEvent += Read;
    }

    protected void Read() => Apply(PersistentPrefsManager.Instance.GetBool(MuteSettingKey, false, true));

    protected virtual void Apply(bool mute)
    {
        _mute = mute;
        Array.ForEach(Muted, part => part.IsMuted = mute);
    }
}
