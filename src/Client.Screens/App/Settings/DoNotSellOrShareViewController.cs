/*
 * Keeps a toggle as the inverse of the consent held by DataSharingConsentProvider. Flipping the
 * toggle sets the consent, and a change of consent redraws the toggle, also when it was made
 * elsewhere.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>Lets the player forbid that personal data is sold or shared. The switch is on until the player consents.</summary>
public class DoNotSellOrShareViewController : ViewController<DoNotSellOrSharePopupContext>
{
    [Stored] GenericToggleWidget _toggle;
    [Stored] GenericButtonContext _toggleContext = new();

    protected override void AboutToShow()
    {
        if (m_context == null)
            return;

        Hear(ref _toggle.ToggleStateChangedEvent, OnToggleStateChangedEventHandler);
        if (m_context.DataSharingConsentProvider is { } consent)
            consent.OnIsConsentGrantedChanged += OnIsConsentGrantedChangedEventHandler;
        RefreshToggleAppearance();
    }

    protected override void AboutToHide()
    {
        // Pairs with the subscription in AboutToShow; without it, another showing would add the
        // handler a second time.
        if (m_context?.DataSharingConsentProvider is { } consent)
            consent.OnIsConsentGrantedChanged -= OnIsConsentGrantedChangedEventHandler;
    }

    void RefreshToggleAppearance()
    {
        // Consent granted turns the switch off; consent refused, or no provider at all, turns it
        // on.
        _toggle.SetToggle(m_context.DataSharingConsentProvider is not { IsConsentGranted: true });
        _toggle.BindDataContext(this, _toggleContext);
    }

    void OnToggleStateChangedEventHandler(GenericToggleWidget toggle) =>
        m_context.DataSharingConsentProvider?.SetConsentGranted(!toggle.IsToggleActive);

    void OnIsConsentGrantedChangedEventHandler(bool isGranted) => RefreshToggleAppearance();
}
