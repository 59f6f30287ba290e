namespace Vantro.Orvex.HUD;

/// <summary>How a battle of the player ended: the ship, armada or station, and against whom.</summary>
public class BattleResultToastWidget : ToastWidget
{
    [Stored] BattleLogLocaleSettings _battleTexts;

    public override bool Shows(ToastState state) => state is (>= ToastState.FleetBattle and <= ToastState.StationDefeat) or ToastState.ArmadaBattleWon or ToastState.ArmadaBattleLost
        or ToastState.AssaultVictory or ToastState.AssaultDefeat;

    protected override void OnDidBindContext()
    {
        if (m_context is not { Data: IBattleResultHeader header, TextLocaleTextContext: { } result })
        {
            Debug.LogError("Null IBattleResultHeader found for toast");
            return;
        }

        var own = header is { BattleType: BattleType.ARMADA_ASB, IsPlayerInitiator: false } ? _localeSettings.AllianceStationName
            : header.IsPlayerStarbase ? _localeSettings.StationName
            : header.PlayerArmadaOwnerUserProfile is { } owner ? _battleTexts.NameOf(owner)
            : m_context.TextParameters is [long and > 0 and var ship] ? _battleTexts.NameOfShip((long)ship)
            : _battleTexts.NameOf(header.PlayerUserProfile);
        var enemy = header is { BattleType: BattleType.ARMADA_ASB, EnemyAllianceProfile.Name: { Length: > 0 } alliance }
            ? BattleLogLocaleSettings.Plain(alliance)
            : _battleTexts.NameOf(header.EnemyUserProfile);
        var next = m_context.SecondaryTextLocaleTextContext is { } wayOut ? "\n" + Localise(wayOut) : "";
        Show(result, new LocaleTextContext(_localeSettings.Opponents) { TextParameters = [Localise(own), Localise(enemy) + next] }, m_context.IconIdentifier);
    }

    static string Localise(LocaleTextContext text) => Localizer.Localise(text, false, TextLocalizer.TextCase.Default);
}
