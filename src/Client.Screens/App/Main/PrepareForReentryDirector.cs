namespace Vantro.Orvex.Core;

/// <summary>Covers the game while the player reads why it starts anew.</summary>
public class PrepareForReentryDirector : SectionDirectorLoadAndShow
{
    TransitionSetting? _transition;

    protected override object InitializeLocalContext(SectionStorage storage) =>
        _transition == null ? _transition = SettingsAsset.Create<TransitionSetting>() : _transition;
}
