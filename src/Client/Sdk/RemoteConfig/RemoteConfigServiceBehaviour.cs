using System;
using System.Collections;
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Fetches the publisher's settings at most once an hour, and falls back to the last ones.</summary>
public class RemoteConfigServiceBehaviour : AbstractServiceBehaviour
{
    const string LastDownloadKey = "ZR.Config.LastDownload";
    const string TimeFormat = "MM/dd/yyyy HH:mm:ss";

    readonly RemoteConfigProvider _remoteConfigProvider;
    readonly IHalvaneWebRequestFactory _halvaneWebRequestFactory;

    public RemoteConfigServiceBehaviour(IEngineFacade engineFacade, RemoteConfigProvider remoteConfigProvider, IHalvaneWebRequestFactory halvaneWebRequestFactory)
        : base(engineFacade)
    {
        (_remoteConfigProvider, _halvaneWebRequestFactory) = (remoteConfigProvider, halvaneWebRequestFactory);
        LoadCachedValues();
    }

    public override int Priority() => 9000;

    public override void Start() => LoadRemoteConfiguration(false);

    public void LoadRemoteConfiguration(bool forceRefresh)
    {
        if (SdkHosts.RemoteConfig != "" && (forceRefresh || !ShouldUseCachedConfig()))
        {
            EngineFacade.StartRoutine(LoadLatestRemoteConfig());
            return;
        }

        LoadCachedValues();
        _remoteConfigProvider.RemoteConfigLoaded();
    }

    static void LoadCachedValues()
    {
        foreach (var processor in RemoteConfigProcessors.GetAll())
            processor.LoadCachedValues();
    }

    static bool ShouldUseCachedConfig()
    {
        if (!Preferences.Has(LastDownloadKey))
            return false;

        try
        {
            var last = DateTime.ParseExact(Preferences.GetText(LastDownloadKey), TimeFormat, CultureInfo.InvariantCulture);
            return (DateTimeExt.DeviceNow - last).TotalMinutes <= CommonRemoteConfig.ConfigFreshness;
        }
        catch (FormatException e)
        {
            ZRLogger.LogError("Error while retrieving the last download cached key." + e.Message);
            return false;
        }
    }

    IEnumerator LoadLatestRemoteConfig()
    {
        var address = $"{SdkHosts.RemoteConfig}/v1/{NativeInfo.GetPackageName(true)}/{NativeInfo.GetPlatform()}/halvane_sdk_config.json";
        using var request = _halvaneWebRequestFactory.GetWebRequest($"{address}?time={Clock.Source.GetLocalNow().Ticks}");
        yield return request.SendWebRequest();
        if (request.HasError())
            ZRLogger.LogWarning("Failed to download config file from AWS, falling back to cached or default settings.");
        ProcessRemoteConfig(request.HasError() ? "" : request.Text);
        _remoteConfigProvider.RemoteConfigLoaded();
    }

    /// <summary>What can't be read isn't asked for again before its time either.</summary>
    static void ProcessRemoteConfig(string rawJson)
    {
        if (rawJson == "")
        {
            LoadCachedValues();
            return;
        }

        foreach (var processor in RemoteConfigProcessors.GetAll())
        {
            try
            {
                processor.ProcessRemoteConfig(JToken.Parse(rawJson));
                processor.StoreValues();
            }
            catch (Exception)
            {
                ZRLogger.LogWarning("Invalid config file - unable to parse config file, falling back to cached or default settings.");
                processor.LoadCachedValues();
            }
        }

        Preferences.SetText(LastDownloadKey, DateTimeExt.DeviceNow.ToString(TimeFormat, CultureInfo.InvariantCulture));
        Preferences.Save();
    }
}
