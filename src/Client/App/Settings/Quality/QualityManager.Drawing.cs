using System;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Core;

// What the level means for the drawing.
public partial class QualityManager
{
    /// <summary>Null before a level was chosen.</summary>
    public NavLODSetting? NavLODSettings { get; private set; }

    /// <summary>Applies the current level.</summary>
    public void UpdateQualitySetting()
    {
        RumSdkController.SetAppAttribute("zelk.quality.setting", Level.ToString());
        GameSettingsManager settings = Settings;
        settings.UserSettingsRegistry.InitialiseSettings((int)UserSettingInitOrder.Quality);
        Preferences.SetText(DetectedQualityPrefsKey, Level.ToString());
        DetectedGraphicsTier = Engine.Quality.Tier;
        Engine.Quality.Tier = Level switch { QualityManagerSetting.HD => GraphicsTier.Tier3, QualityManagerSetting.MD => GraphicsTier.Tier2, _ => GraphicsTier.Tier1 };
        Shader.MaximumDetail = ShaderLOD;
        foreach (QualityManagerSetting level in Enum.GetValues<QualityManagerSetting>())
            SetKeyword(ShaderKeywordPrefix + GetBundleVariantForSetting(level).ToUpper(CultureInfo.InvariantCulture), level == Level);
        var sync = settings.GetSetting<VSyncCountUserSetting>();
        sync.Set(sync.GetDefault());
        UpdateResolution(settings.GetSetting<ResolutionUserSetting>());
        NavLODSettings = Level switch
        {
            QualityManagerSetting.LD => Models(near: 100, middle: 125),
            QualityManagerSetting.MD => Models(near: 200, middle: 225),
            QualityManagerSetting.HD => Models(near: 300, middle: 325),
            _ => null,
        };
        SystemViewMemoryThresholdBytes = SystemViewShipMemoryThreshold.GetThresholdForDeviceMemory(DeviceInfo.SystemMemory);
    }

    static NavLODSetting Models(int near, int middle) =>
        new() { MaxModelsAtLevel = { [ZoomLevels.Near] = near, [ZoomLevels.Middle] = middle } };

    void SetKeyword(string keyword, bool enabled)
    {
        ShaderKeywords.Add(keyword);
        if (enabled)
            Shader.GlobalKeywords.Add(keyword);
        else
            Shader.GlobalKeywords.Remove(keyword);
    }

    /// <summary>
    /// Lowers what a large display shows on weaker devices. It always starts from the display's own size. The highest level takes only that back;
    /// windows keep the size that the player gave them, and so does the full screen.
    /// </summary>
    void UpdateResolution(ResolutionUserSetting setting)
    {
        Resolution display = Display.Supported.MaxBy(resolution => (long)resolution.Width * resolution.Height);
        if (display.Height > display.Width)
            display = new Resolution(display.Height, display.Width, display.RefreshRate);
        Resolution target = ResolveTarget(display);
        // In whole numbers, as the statistics count it.
        ResolutionScale = display.Width / target.Width;
        bool lowers = Level is QualityManagerSetting.LD or QualityManagerSetting.MD;
        if (Display.Mode == FullScreenMode.ExclusiveFullScreen && !setting.IsStored && (lowers || _fullSize != null))
        {
            // The window's own size may still be the one from before the full screen.
            Resolution own = _fullSize ?? Display.Current;
            setting.Push(lowers ? target : own);
            _fullSize = lowers ? own : null;
        }
    }

    /// <summary>Gives the size a display's proportions.</summary>
    internal Resolution ResolveTarget(Resolution display)
    {
        int width = (Level, ResolutionOverride) switch
        {
            (QualityManagerSetting.Auto, _) => display.Width,
            (QualityManagerSetting.HD, _) => Limit(1920, 1080),
            (QualityManagerSetting.MD, QualityResolutionOverride.P810) when IsLarger(1440, 810) => 1440,
            (QualityManagerSetting.LD, QualityResolutionOverride.P540) when IsLarger(960, 540) => 960,
            _ => Limit(1280, 720),
        };
        return new Resolution(width, (int)(width / ((float)display.Width / display.Height)));

        bool IsLarger(int limitWidth, int limitHeight) => display.Width > limitWidth || display.Height > limitHeight;
        int Limit(int limitWidth, int limitHeight) => IsLarger(limitWidth, limitHeight) ? limitWidth : display.Width;
    }
}
