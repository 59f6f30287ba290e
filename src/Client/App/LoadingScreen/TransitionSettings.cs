using System;

namespace Vantro.Orvex.LoadingScreen;

/// <summary>The transitions between all sections.</summary>
public class TransitionSettings : SettingsAsset
{
    [Stored] TransitionSetting _defaultSettings = null!;
    [Stored(Optional = true)] TransitionSetting[] _settings = [];
    [Stored(Optional = true)] SectionID[] _triggerBlurUpdateSection = [];
    [Stored(Optional = true)] SectionID[] _clearToBlur = [];

    public TransitionSetting GetSetting(SectionID currentSection, SectionID nextSection)
    {
        var setting = Array.Find(_settings, s => s.SectionID == currentSection);
        if (setting == null)
            return _defaultSettings;

        var special = Array.Find(setting.ToSectionOverrides, s => s.SectionID == nextSection);
        return special == null ? setting : special;
    }

    public bool ShouldUpdateBlur(SectionID section) => _triggerBlurUpdateSection.Contains(section);

    /// <summary>The section is shown in front of the blurred view.</summary>
    public bool ClearToBlur(SectionID section) => _clearToBlur.Contains(section);
}
