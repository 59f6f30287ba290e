namespace Vantro.Orvex.HUD;

/// <summary>A single blow has hit one of the player's ships, or destroyed it.</summary>
public class StrikeToastWidget : ToastWidget
{
    [Stored] ActivatedShipAbilitiesSettings _abilities;

    public override bool Shows(ToastState state) => state is ToastState.StrikeHit or ToastState.StrikeDefeat;

    protected override void OnDidBindContext()
    {
        if (m_context is not { Data: StrikeData strike, TextLocaleTextContext: { } text })
        {
            Debug.LogErrorFormat("{0}::SetToastState - Unexpected data type!", GetType().Name);
            return;
        }

        var name = string.IsNullOrEmpty(strike.AttackerUserId) ? "" : UserProfileManager.Instance.GetUserProfile(strike.AttackerUserId, null, false)?.Name ?? "";
        var damage = LocaleUtilities.LocalizeNumber(strike.StrikeDamage);
        var detail = m_context.State == ToastState.StrikeDefeat
            ? name == "" ? _localeSettings.DestroyedByStrikeNoName : new LocaleTextContext(_localeSettings.DestroyedByStrike) { TextParameters = [name] }
            : name == "" ? new LocaleTextContext(_localeSettings.HitByStrikeNoName) { TextParameters = [damage] }
            : new LocaleTextContext(_localeSettings.HitByStrike) { TextParameters = [name, damage] };
        if (m_context.State == ToastState.StrikeHit && _abilities.TryGetStyleContextAbilityType(ActivatedAbilityType.CuttingBeam, out var beam))
            Show(new LocaleTextContext(text) { TextParameters = [beam.ActionPanelButtonContext.MainTextContext] }, detail, beam.ActionPanelButtonContext.ActionIconIdentifier ?? "");
        else
            Show(text, detail, m_context.IconIdentifier);
    }
}
