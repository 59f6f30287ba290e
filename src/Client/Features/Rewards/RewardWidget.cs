/*
 * Fills picture, colour, name and amount from one InventoryItem when SetWidgetData runs. An item
 * with ResourceData gets its sign and name from the resource's spec and its number from there,
 * too; any other gets one common sign, a name from InventoryItemLocaleSettings and its Count.
 */
#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Inventories;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Rewards;

/// <summary>A reward with its picture, its name and how many there are.</summary>
public class RewardWidget : Widget<InventoryItem>
{
    const string OtherRewards = "reward_other";

    [Stored] ImageSelector _picture = null!;
    [Stored] ColourSelector _colour = null!;
    [Stored] TextLocalizer _name = null!;
    [Stored] TextLocalizer _amount = null!;

    readonly LocaleTextContext _resourceName = new("resource_name_{0}", "materials") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _otherName = new("shared_reward", "shared_common");

    protected override void SetWidgetData()
    {
        if (m_context.ResourceData is { } resource)
        {
            ResourceSigns.Show(_picture, _colour, resource.Spec);
            _resourceName.IdentifierParameters = [resource.Spec.IdRefs?.LocaId ?? 0];
            _name.SetContext(_resourceName);
        }
        else
        {
            _picture.Identifier = _colour.Identifier = OtherRewards;
            // The fallback is a new context made from _otherName, so that the parameters set below
            // don't end up in the field, should it be the one returned.
            var name = InventoryItemLocaleSettings.SharedSettings.GetNameContext(m_context, false, new LocaleTextContext(_otherName));
            name.IdentifierParameters = [m_context.IdRefs?.LocaId ?? 0];
            _name.SetContext(name);
        }

        _amount.SetTextParameters(m_context.ResourceData?.Amount ?? m_context.Count);
    }
}
