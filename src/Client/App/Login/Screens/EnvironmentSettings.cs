/*
 * Edits where asset bundles come from and offers buttons that clear what the device keeps. The two
 * override fields are loaded by Restore, each change shows the resulting address, and only
 * OnCloseClick stores them, also on behalf of a reset. A search for content servers starts with a
 * click, is polled in OnUpdate and ends by writing an address into the field. Quality and the
 * clearing buttons take effect at once.
 */
using System;
using System.Linq;

namespace Vantro.Orvex.Login;

/// <summary>What a developer may change before signing in: where content comes from, what is kept on the device, and how good it looks.</summary>
public class EnvironmentSettings : Behaviour
{
    const string PlatformCache = "PlatformRequestCache";
    const string ServerCache = "ServerRequestCache";
    const string SocialLoginPreference = "DontTrySocialLogin";
    const int Megabyte = 1_000_000;

    [Stored] TextField _abVersionOverride;
    [Stored] TextField _abUrlOverride;
    [Stored] Label _abUrl;
    [Stored] LocalIPScanner _scanner;
    [Stored] Label _cachingUsedSpace;
    [Stored] Label _cachingFreeSpace;
    [Stored] Dropdown _qualityList;

    /// <summary>
    /// True from the click until the scan is complete; OnUpdate does nothing otherwise.
    /// </summary>
    bool _isLooking;

    protected override void OnCreated() => Restore();

    protected override void OnStarted()
    {
        // The enum's number serves as the list index, here and in OnQualitySelectionChanged. That
        // holds while the values run from 0 without gaps, as Enum.GetNames sorts by value.
        _qualityList.SetPlainOptions(Enum.GetNames<QualityManagerSetting>(), (int)QualityManager.Instance.QualitySetting);
        // Subscribed after the list is filled, so that preselecting the current quality is not
        // taken for a choice of the player's.
        _qualityList.OnSelectedOptionChangeEvent += (index, _) => OnQualitySelectionChanged(index);
    }

    protected override void OnEnabled()
    {
        ShowAddress();
        ShowCache();
    }

    protected override void OnUpdate()
    {
        if (!_isLooking)
            return;

        // The flag falls in the same update in which the progress reaches 1, so the result is
        // handled just once for each search.
        _isLooking = _scanner.ScanProgress < 1;
        if (_isLooking)
            _abUrl.Text = $"Looking for content servers: {_scanner.ScanProgress:P0}";
        else if (_scanner.AvailableIps.Count == 0)
            _abUrl.Text = $"None answers on port {Utility.AssetBundlesLocalServerPort}.";
        else
            TakeNext();
    }

    public void OnABVersionOverrideValueChanged() => ShowAddress();

    public void OnABURLOverrideValueChanged()
    {
        // An address override locks the version field, but the text in it stays and is still
        // stored.
        _abVersionOverride.Interactable = _abUrlOverride.Text == "";
        ShowAddress();
    }

    /// <summary>Takes the first content server of this machine that answers, and the next one when it is asked again.</summary>
    public void OnFindABClick()
    {
        _isLooking = true;
        _scanner.FindAllLocalIps();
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
        // A running platform server clears its own cache. Before there is one, the folder is wiped
        // directly. The server cache below is cleared in both cases.
        if (Hub.App.PlatformServerInitialized)
            Hub.App.PlatformServer.ClearSerializedRequestCache();
        else
            new DiskAccessor(PlatformCache).WipeFolder();
        new SerialisedRequestCache(ServerCache).ClearCache();
    }

    /// <summary>Whoever leaves it to the game gets the best.</summary>
    public void OnQualitySelectionChanged(int value) =>
        QualityManager.Instance.SetPlayerChosenQuality((QualityManagerSetting)value == QualityManagerSetting.Auto ? QualityManagerSetting.HD : (QualityManagerSetting)value);

    /// <summary>The device forgets its account too.</summary>
    public void OnPlayerPrefsClearClick()
    {
        // Also removes the stack and instance that EnvironmentSelect remembers, and the stored
        // overrides.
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

    void TakeNext()
    {
        var found = _scanner.AvailableIps.ToList();
        // With servers A, B and C, B leads to C and C back to A. A text that is not among them
        // gives -1, so the first is taken. The list must not be empty, or the remainder would
        // divide by zero; OnUpdate checks that.
        _abUrlOverride.Text = found[(found.IndexOf(_abUrlOverride.Text) + 1) % found.Count];
        OnABURLOverrideValueChanged();
    }

    /// <summary>
    /// Only a stored text that is not empty goes into its field; otherwise the field keeps what it
    /// holds.
    /// </summary>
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
