/*
 * Makes a button for each roll price of a chest, labelled with its quantity and cost. Prices and
 * ResourceCosts run in parallel: one index picks the price, the resource that pays it and the
 * number sent when the button is pressed. SetWidgetData spawns and fills the buttons, and
 * ClearWidgetData asks the spawner for none.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Officers;

/// <param name="chest">An offer with officers in it.</param>
/// <param name="resourceCosts">What pays each of its prices, in their order.</param>
public class OfficerGachaContext(Bundle chest, IReadOnlyList<ResourceData> resourceCosts)
{
    public Bundle Chest => chest;
    public IReadOnlyList<ResourceData> ResourceCosts => resourceCosts;
}

/// <summary>A button for each number of crates that can be had at once. It tells the game which was pressed.</summary>
public class OfficerGachaWidget : Widget<OfficerGachaContext>
{
    const string MainButtonTextIdentifier = "officer_gacha_machine_button_text";
    const int PressedCategory = (int)GameEvents.OFFICERS_GACHA_BUTTON_PRESSED;

    [Stored] PrefabPopulator _gachaButtonSpawner;

    protected override void SetWidgetData()
    {
        var prices = m_context.Chest.RollCosts;
        var buttons = _gachaButtonSpawner.Populate(prices.Count, false);
        for (var i = 0; i < buttons.Count; i++)
        {
            if (buttons[i].GetComponent<GenericButtonWidget>() is not { } button)
                continue;
            // ResourceCosts needs an entry for each button, as the index is read before the null
            // tests apply. An entry without ids ends the whole loop, so the buttons after it are
            // not set up.
            if (m_context.ResourceCosts[i]?.Spec?.IdRefs == null)
            {
                Debug.LogError("OfficerGachaWidget::ResourceData for gacha button cost is invalid, returning");
                return;
            }

            // A trigger already on the button is used again, since adding one at each refresh
            // could leave several on it.
            var trigger = buttons[i].GetComponent<HashEventButtonTrigger>().OrNull() ?? buttons[i].AddComponent<HashEventButtonTrigger>();
            trigger.SetEvent(new HashedGameEvent(GameEvents.OFFICERS_GACHA_BUTTON_PRESSED));
            trigger.SetCallbackData(i);
            trigger.SetTriggerActive(true);
            button.Present(null, new GenericButtonContext
            {
                OverrideLabelConfiguration = true, OverrideResourceConfiguration = true, Interactable = true, LayoutType = ButtonLayoutType.LabelAndCost,
                MainTextContext = new LocaleTextContext(MainButtonTextIdentifier, OfficersLocaleSettings.OfficersCategory) { TextParameters = [prices[i].Quantity] },
                ResourceData = new ResourceData(m_context.ResourceCosts[i].Spec, prices[i].BundleCost.CurrentCost.Cost.Amount)
            });
            button.RefreshAppearance();
            // Category and index match the event and callback data of the trigger, so both name
            // the same press.
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(PressedCategory, i);
        }
    }

    protected override void ClearWidgetData() => _gachaButtonSpawner.Populate(0, false);
}
