namespace Vantro.Orvex.Buffs;

/// <summary>What an upgrade adds to the player's power.</summary>
public class LocalMilitaryMightWidget : Widget<MilitaryMightUpgradeData>
{
    const float MAXED_POSITION_OFFSET = 0.8f;

    [Stored] TextLocalizer _currentValueLabel;
    [Stored] TextLocalizer _upgradedValueLabel;
    [Stored(Optional = true)] TextLocalizer? _diffValueLabel;
    [Stored] SceneObject _arrow;
    [Stored] bool _shouldCenter;
    [Stored] NumberPresentationLocaleSettings _numberSettings;

    BuffUpgradeWidget.MaxedPlace _place;

    public void UpdateValues()
    {
        Write(_currentValueLabel, m_context.CurrentMilitaryMight);
        Write(_upgradedValueLabel, m_context.UpgradedMilitaryMight);
        _diffValueLabel.SetShown(true);
        if (_diffValueLabel != null)
            _diffValueLabel.SetTextParameters(m_context.DiffMilitaryMight);
    }

    public void SetMaxedSettings()
    {
        var isMaxed = m_context.IsMaxed;
        if (_shouldCenter)
            _place.Put(_currentValueLabel.Transform, isMaxed ? MAXED_POSITION_OFFSET : 0);
        _arrow.SetActive(!isMaxed);
        _upgradedValueLabel.SetShown(!isMaxed);
        _diffValueLabel.SetShown(!isMaxed);
    }

    protected override void SetWidgetData()
    {
        UpdateValues();
        SetMaxedSettings();
    }

    protected override void ClearWidgetData()
    {
        _diffValueLabel.SetShown(false);
    }

    void Write(TextLocalizer? label, long value)
    {
        if (label == null)
            return;
        label.SetContext(new LocaleTextContext(_numberSettings.GetContext(NumberPresentationStyle.FlatValue, true)) { TextParameters = [value] });
    }
}
