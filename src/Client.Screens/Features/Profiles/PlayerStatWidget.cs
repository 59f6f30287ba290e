namespace Vantro.Orvex.PlayerProfile;

/// <summary>One thing that a player has done, and how often or how much. Its button leads to the list of who did most of it.</summary>
public class PlayerStatWidget : Widget<PlayerStatsEntry>
{
    [Stored] PlayerProfileLocaleSettings _localeSettings;
    [Stored] NumberPresentationLocaleSettings _numberSettings;
    [Stored] TextLocalizer _statNameField;
    [Stored] TextLocalizer _valueField;
    [Stored] GenericButtonWidget _button;

    /// <summary>Has a sign under the name of each statistic.</summary>
    [Stored] ImageSelector _icon;

    protected override void OnDidBindContext() => OnClick(_button, ViewLeaderboard);

    protected override void SetWidgetData() => Show(m_context.StatId, m_context.Value, LeaderboardManager.Instance.TryGetLeaderboard(PlayerProfileManager.LeaderboardOf(m_context.StatId), out _));

    protected override void ClearWidgetData() => Show("unknown", 0, false);

    void Show(string stat, float value, bool isRanked)
    {
        // What the server has begun to count since has its name from there.
        var name = new LocaleTextContext(_localeSettings.StatEntryTitle) { IdentifierParameters = [stat] };
        _statNameField.SetContext(LocaleUtilities.HasTranslation(name) ? name : new LocaleTextContext(TournamentLocaleSettings.SharedSettings.EventNameLocale) { IdentifierParameters = [stat] });
        var sign = value == 0 ? SignedNumberVariant.Null : SignedNumberVariant.Default;
        _valueField.SetContext(new LocaleTextContext(_numberSettings.GetContext(NumberPresentationStyle.Default, sign, false)) { TextParameters = [value] });
        _icon.SetIdentifierParams(stat);
        _button.SceneObject.SetActive(isRanked);
    }

    void ViewLeaderboard() => PlayerProfileManager.Instance.ViewLeaderboardForStat(m_context);
}
