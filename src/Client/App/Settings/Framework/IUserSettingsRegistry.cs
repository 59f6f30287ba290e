using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Settings.Runtime;

/// <summary>One setting of each class.</summary>
public interface IUserSettingsRegistry
{
    bool Initialised { get; }

    void Init();
    void Clear();

    /// <summary>False for a class that is there already.</summary>
    bool TryRegisterSetting(IUserSetting setting);

    void InitialiseSettings(int initOrderId);

    /// <summary>A new one, which can't be changed, when there is none of that class.</summary>
    T GetSetting<T>() where T : IUserSetting, new();

    bool TryGetSetting<T>([NotNullWhen(true)] ref T? value) where T : class, IUserSetting;
}
