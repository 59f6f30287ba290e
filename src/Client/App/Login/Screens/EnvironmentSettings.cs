using System;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Login.ActionNodes;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Login;

/// <summary>What a developer may change before he signs in: where content comes from, what is kept on the device, and how good it looks.</summary>
public class EnvironmentSettings : Behaviour
{
    const string PlatformCache = "PlatformRequestCache";
    const string ServerCache = "ServerRequestCache";
    const string SocialLoginPreference = "DontTrySocialLogin";
    const int Megabyte = 1_000_000;

    [Stored] TextField _abVersionOverride;
    [Stored] TextField _abUrlOverride;
    [Stored] Label _abUrl;
    [Stored] Label _cachingUsedSpace;
    [Stored] Label _cachingFreeSpace;
    [Stored] Dropdown _qualityList;

    protected override void OnCreated() => Restore();

    protected override void OnStarted()
    {
        _qualityList.SetPlainOptions(Enum.GetNames<QualityManagerSetting>(), (int)QualityManager.Instance.QualitySetting);
        _qualityList.OnSelectedOptionChangeEvent += (index, _) => OnQualitySelectionChanged(index);
    }

    protected override void OnEnabled()
    {
        ShowAddress();
        ShowCache();
    }

    public void OnABVersionOverrideValueChanged() => ShowAddress();

    public void OnABURLOverrideValueChanged()
    {
        _abVersionOverride.Interactable = _abUrlOverride.Text == "";
        ShowAddress();
    }

    public void OnResetABClick()
    {
        _abVersionOverride.Text = _abUrlOverride.Text = "";
        OnCloseClick();
    }

    public void OnCachingClearClick()
    {
        BundleCache.Clear();
        ShowCache();
    }

    public void OnLocaleCachingClearClick() => LanguageManager.ClearCache();

    public void OnClearGETRequestCache()
    {
        if (Hub.App.PlatformServerInitialized)
            Hub.App.PlatformServer.ClearSerializedRequestCache();
        else
            new DiskAccessor(PlatformCache).WipeFolder();
        new SerialisedRequestCache(ServerCache).ClearCache();
    }

    /// <summary>Who leaves it to the game gets the best.</summary>
    public void OnQualitySelectionChanged(int value) =>
        QualityManager.Instance.SetPlayerChosenQuality((QualityManagerSetting)value == QualityManagerSetting.Auto ? QualityManagerSetting.HD : (QualityManagerSetting)value);

    /// <summary>The device forgets its account too.</summary>
    public void OnPlayerPrefsClearClick()
    {
        Preferences.DeleteAll();
        Preferences.Save();
        Restore();
    }

    public void OnIgnoreSocialLoginClear()
    {
        UserPrefs.SetBool(SocialLoginPreference, false, false);
        UserPrefs.Save();
    }

    public void OnCloseClick()
    {
        Preferences.SetText(InitAssetBundleManager.AssetBundleVersionOverrideKey, _abVersionOverride.Text);
        Preferences.SetText(InitAssetBundleManager.AssetBundleUrlOverrideKey, _abUrlOverride.Text);
        Preferences.Save();
    }

    void Restore()
    {
        if (Preferences.GetText(InitAssetBundleManager.AssetBundleVersionOverrideKey) is { Length: > 0 } version)
            _abVersionOverride.Text = version;
        if (Preferences.GetText(InitAssetBundleManager.AssetBundleUrlOverrideKey) is { Length: > 0 } url)
            _abUrlOverride.Text = url;
        OnABURLOverrideValueChanged();
    }

    void ShowAddress() => _abUrl.Text = InitAssetBundleManager.AddressOf(_abUrlOverride.Text, _abVersionOverride.Text);

    void ShowCache()
    {
        _cachingUsedSpace.Text = $"{BundleCache.UsedBytes / Megabyte} MB";
        _cachingFreeSpace.Text = $"{NativeUtils.Instance.GetFreeDiskSpace()} MB";
    }
}
