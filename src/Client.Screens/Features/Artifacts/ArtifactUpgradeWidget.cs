namespace Vantro.Orvex.ArtifactHall;

/// <summary>A level in the table of an artifact.</summary>
public class ArtifactUpgradeWidget : Widget<ArtifactUpgradeContext>
{
    static readonly int s_isDustingLevel = NameHash.Of("IsDustingLevel");

    [Stored] Animator _animator;
    [Stored] NumberPresentationLocaleSettings _numberSettings;

    /// <summary>Lies behind every other row.</summary>
    [Stored] Graphic _backgroundImage;
    [Stored] TextLocalizer _level;
    [Stored] TextLocalizer _powerValue;
    [Stored] SceneObject _bonus;
    [Stored] TextLocalizer _bonusPercentageValue;
    [Stored] LocaleTextContext _levelTextContext = new("stat_upgrade_by_level", ArtifactHallLocaleSettings.ArtifactHallCategory);
    [Stored] LocaleTextContext _levelCurrentTextContext = new("stat_upgrade_by_level_current", ArtifactHallLocaleSettings.ArtifactHallCategory);

    protected override void SetWidgetData()
    {
        _backgroundImage.Enabled = Context.Level % 2 == 0;
        Show(_level, new LocaleTextContext(Context.IsCurrentLevel ? _levelCurrentTextContext : _levelTextContext), Context.Level);
        Show(_powerValue, _numberSettings.GetContext(NumberPresentationStyle.FlatValue, true), Context.MilitaryMight);
        _bonus.SetActive(Context.HasBuffs);
        if (Context.HasBuffs)
            Show(_bonusPercentageValue, _numberSettings.ForEffect(isShare: true), Context.Bonus);
        _animator.Enabled = true;
        _animator.SetBoolSafe(s_isDustingLevel, Context.IsDustingLevel);
    }

    static void Show(TextLocalizer? label, LocaleTextContext? text, object value)
    {
        if (label == null || text == null)
            return;
        text.TextParameters = [value];
        label.SetContext(text);
    }
}
