/*
 * Adds the scrapping of a ship to the rewards screen. BindScrapping, called at the end of binding,
 * takes the ship from the context's claim data and wires the two optional buttons. The scrap
 * button reports a scrap job that already exists, or else fills and shows the confirmation popup
 * and hides this screen. The answer comes back in OnConfirmationSelected, which scraps the ship
 * only on a yes.
 */
namespace Vantro.Orvex.SharedFeatures;

/// <summary>What a ship is worth as scrap, before the player agrees.</summary>
public partial class GenericRewardsScreenViewController
{
    [Stored(Optional = true)] GenericButtonWidget? _scrapButton;
    [Stored(Optional = true)] MessageBoxContext? _scrapJobActiveMessageBox;
    [Stored(Optional = true)] GenericButtonWidget? _cancelButton;
    [Stored(Optional = true)] MessageBoxContext? _confirmationPopupContext;

    readonly LocaleTextContext _shipNameContext = new("ship_name_{0}", "ships") { OverrideBaseIdentifier = true };
    Ship? _ship;

    void BindScrapping()
    {
        // Null when the claim data is something else, such as an away team assignment; the scrap
        // button then does nothing.
        _ship = m_context.ClaimData as Ship;
        if (_scrapButton != null)
        {
            if (!m_context.ButtonTextContext.IsNullOrEmpty())
                _scrapButton.OverrideTextContext(m_context.ButtonTextContext);
            if (m_context.ButtonTimer != null)
                _scrapButton.OverrideITimerDataContext(m_context.ButtonTimer);
            _scrapButton.OverrideButtonSize(ButtonSize.Medium);
            _scrapButton.OverrideLayout(ButtonLayoutType.LabelAndTimer);
            _scrapButton.OverrideAppearance(ButtonAppearanceType.Red);
            _scrapButton.SubscribeToOnClick(OnScrapButtonActivated);
        }

        if (_cancelButton != null)
            _cancelButton.SubscribeToOnClick(OnCancelButtonActivated);
    }

    void OnScrapButtonActivated()
    {
        if (IsLoading || _ship == null || _confirmationPopupContext == null)
            return;

        // A scrap job for any ship counts, not just one for this ship.
        if (Hub.JobsManager.GetJobsOfType(JobType.ShipScrap, false) is { Count: > 0 })
        {
            MessageBox.Show(_scrapJobActiveMessageBox);
            return;
        }

        _shipNameContext.IdentifierParameters = [_ship.Hull?.IdRefs?.LocaId ?? 0];
        // The order is fixed by the popup's text: colour, name, level. The name is itself a
        // context, so its identifier is set first.
        _confirmationPopupContext.DescriptionContext.TextParameters = [RarityColours.HexOf(_ship.Rarity), _shipNameContext, (long)_ship.Level];
        MessageBox.Show(_confirmationPopupContext, OnConfirmationSelected);
        // The screen hides before the player answers, so OnConfirmationSelected works from _ship
        // and doesn't touch m_context.
        canvasController.Hide();
    }

    void OnCancelButtonActivated()
    {
        if (IsLoading)
            return;
        canvasController.Hide();
        ForgetShip();
    }

    void OnConfirmationSelected(MessageBox.ButtonResult result)
    {
        if (!result.IsYes() || _ship == null)
            return;
        ShipScrappingManager.Instance.ScrapShip(_ship.ID);
        ForgetShip();
    }

    void ForgetShip()
    {
        if (_confirmationPopupContext != null)
            _confirmationPopupContext.DescriptionContext.TextParameters = null;
    }
}
