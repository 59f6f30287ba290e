namespace Vantro.Orvex.Navigation;

/// <summary>Names the sections after which the map tells about the system that it opens with.</summary>
public class SystemInfoAppearanceSettings : SettingsAsset
{
    /// <summary>Coming from these, one sees it only when the last time is a while ago.</summary>
    [Stored] SectionID[] _overlaySections = [];
    [Stored] SectionID[] _alwaysShowSections = [];
    [Stored] float _defaultCooldownTimerInSeconds = 60;

    public float DefaultCooldownTimeInSeconds => _defaultCooldownTimerInSeconds;

    public bool IsOverlaySection(SectionID sectionId) => _overlaySections.Contains(sectionId);
    public bool IsAlwaysShowSection(SectionID sectionId) => _alwaysShowSections.Contains(sectionId);
}
