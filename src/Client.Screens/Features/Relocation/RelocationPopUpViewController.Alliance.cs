namespace Vantro.Orvex.SharedFeatures.UI;

/// <summary>The station that an alliance shares rests for a while after each move.</summary>
public partial class RelocationPopUpViewController
{
    static readonly LocaleTextContext CooldownTitle = new("asb_relocate_cooldown_error_title", "alliance_starbase");
    static readonly LocaleTextContext CooldownDescription = new("asb_relocate_cooldown_error_description", "alliance_starbase");

    /// <returns>Whether it rests, which the player reads then.</returns>
    public static bool TellThatItRests()
    {
        if (AllianceStarbaseManager.Instance.RemainingRelocationCooldown() is not (> 0 and var seconds))
            return false;

        MessageBox.Show(MessageBoxContext.Message(CooldownTitle,
            new LocaleTextContext(CooldownDescription) { TextParameters = [LocaleUtilities.LocalizeTimeToTwoDegrees((long)(seconds * 1000))] }));
        return true;
    }

    void RelocateAllianceStarbase(CallbackContainer<bool> answer)
    {
        // Somebody else may have moved it meanwhile.
        if (TellThatItRests())
        {
            canvasController.Hide();
            return;
        }

        SemaphoreManager.RaiseSemaphore(RelocateCategory);
        AllianceStarbaseManager.Instance.RelocateAllianceStarbase(CanvasContext.POI!.Address, answer);
    }
}
