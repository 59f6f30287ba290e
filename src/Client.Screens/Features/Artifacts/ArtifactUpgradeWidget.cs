using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.UI.Components;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>A level in the table of an artifact.</summary>
public class ArtifactUpgradeWidget : Widget<ArtifactUpgradeContext>
{
    static readonly int s_isDustingLevel = NameHash.Of("IsDustingLevel");

    [Stored(Optional = true)] Animator? _animator;
    [Stored(Optional = true)] NumberPresentationLocaleSettings? _numberSettings;

    /// <summary>Lies behind every other row.</summary>
    [Stored(Optional = true)] Graphic? _backgroundImage;
    [Stored(Optional = true)] TextLocalizer? _level;
    [Stored(Optional = true)] TextLocalizer? _powerValue;
    [Stored(Optional = true)] SceneObject? _bonus;
    [Stored(Optional = true)] TextLocalizer? _bonusPercentageValue;
    [Stored] LocaleTextContext _levelTextContext = new("stat_upgrade_by_level", ArtifactHallLocaleSettings.ArtifactHallCategory);
    [Stored] LocaleTextContext _levelCurrentTextContext = new("stat_upgrade_by_level_current", ArtifactHallLocaleSettings.ArtifactHallCategory);

    protected override void SetWidgetData()
    {
        if (_backgroundImage != null)
            _backgroundImage.Enabled = Context.Level % 2 == 0;
        Show(_level, new LocaleTextContext(Context.IsCurrentLevel ? _levelCurrentTextContext : _levelTextContext), Context.Level);
        Show(_powerValue, _numberSettings == null ? null : _numberSettings.GetContext(NumberPresentationStyle.FlatValue, true), Context.MilitaryMight);
        if (_bonus != null)
            _bonus.SetActive(Context.HasBuffs);
        if (Context.HasBuffs)
            Show(_bonusPercentageValue, _numberSettings == null ? null : _numberSettings.GetContext(NumberPresentationStyle.PercentageValue, true), Context.Bonus);
        if (_animator == null)
            return;
        _animator.Enabled = true;
        _animator.SetBoolSafe(s_isDustingLevel, Context.IsDustingLevel);
    }

    protected override void ClearWidgetData()
    {
        foreach (var label in new[] { _level, _powerValue, _bonusPercentageValue })
        {
            if (label != null)
                label.ClearTextParameters();
        }
    }

    static void Show(TextLocalizer? label, LocaleTextContext? text, object value)
    {
        if (label == null || text == null)
            return;
        text.TextParameters = [value];
        label.SetContext(text);
    }
}
