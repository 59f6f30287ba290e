namespace Vantro.Orvex.SharedFeatures.UI;

/// <summary>The station that an alliance shares rests for a while after each move.</summary>
public partial class RelocationPopUpViewController
{
    static readonly LocaleTextContext CooldownTitle = new("asb_relocate_cooldown_error_title", "alliance_starbase");
    static readonly LocaleTextContext CooldownDescription = new("asb_relocate_cooldown_error_description", "alliance_starbase");

    void RelocateAllianceStarbase(CallbackContainer<bool> answer)
    {
        if (AllianceStarbaseManager.Instance.RemainingRelocationCooldown() is > 0 and var seconds)
        {
            MessageBox.Show(MessageBoxContext.Message(CooldownTitle,
                new LocaleTextContext(CooldownDescription) { TextParameters = [LocaleUtilities.LocalizeTimeToTwoDegrees((long)(seconds * 1000))] }));
            canvasController.Hide();
            return;
        }

        SemaphoreManager.RaiseSemaphore(RelocateCategory);
        AllianceStarbaseManager.Instance.RelocateAllianceStarbase(CanvasContext.POI!.Address, answer);
    }
}
