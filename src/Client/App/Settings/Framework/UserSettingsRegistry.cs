using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Settings.Runtime;

public class UserSettingsRegistry : IUserSettingsRegistry
{
    Dictionary<Type, IUserSetting>? _settingRegistry;
    Dictionary<int, List<IUserSetting>>? _settingsInitOrderRegistry;

    public bool Initialised => _settingRegistry != null;

    public void Init()
    {
        _settingRegistry = new Dictionary<Type, IUserSetting>();
        _settingsInitOrderRegistry = new Dictionary<int, List<IUserSetting>>();
        foreach (UserSettingInitOrder order in Enum.GetValues<UserSettingInitOrder>())
            _settingsInitOrderRegistry.Add((int)order, new List<IUserSetting>());
    }

    public void Clear()
    {
        _settingRegistry?.Clear();
        _settingsInitOrderRegistry?.Clear();
    }

    public bool TryRegisterSetting(IUserSetting setting)
    {
        if (setting == null || _settingsInitOrderRegistry?.GetValueOrDefault(setting.InitOrder) is not { } group ||
            _settingRegistry?.TryAdd(setting.GetType(), setting) != true)
            return false;
        group.Add(setting);
        if (setting.InitOrder == (int)UserSettingInitOrder.Immediate)
            setting.Init();
        return true;
    }

    public void InitialiseSettings(int initOrderId)
    {
        if (_settingsInitOrderRegistry?.GetValueOrDefault(initOrderId) is { } group)
            OneByOne.Do(group, "when it was read", static setting => setting.Init());
    }

    public T GetSetting<T>() where T : IUserSetting, new() => _settingRegistry?.GetValueOrDefault(typeof(T)) is T setting ? setting : new T();

    public bool TryGetSetting<T>([NotNullWhen(true)] ref T? value) where T : class, IUserSetting
    {
        value = _settingRegistry?.GetValueOrDefault(typeof(T)) as T;
        return value != null;
    }
}
