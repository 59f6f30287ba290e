namespace Halvane;

/// <summary>What the provider needs on this device.</summary>
public class AdjustAttributionConfig
{
    public bool IsProductionMode { get; } = CommonConfig.GetConfig(false)?.IsProductionMode != false;
    public string AppToken { get; } = AdjustConfig.GetConfig(false)?.AdjustAppTokenAndroid ?? "";
    public string SetPropertiesToken { get; } = AdjustConfig.GetConfig(false)?.AdjustSetPropsTokenAndroid ?? "";
    public string SetUserIdToken { get; } = AdjustConfig.GetConfig(false)?.AdjustSetUserIdTokenAndroid ?? "";
    public bool IsValid => AppToken != "" && SetPropertiesToken != "" && SetUserIdToken != "";
}
