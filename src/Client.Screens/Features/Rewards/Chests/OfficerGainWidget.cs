using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Rewards;

/// <summary>Somebody of whom the player has just heard: his card, how much he knows of him now, and whether he joins.</summary>
public class OfficerGainWidget : Widget<InventoryItem>
{
    static readonly int s_joined = NameHash.Of("Joined");

    [Stored] OfficerWidget _officer = null!;
    [Stored] TextLocalizer _amount = null!;
    [Stored] Animator _animator = null!;

    /// <summary>What came now was what he waited for.</summary>
    public static bool HasJoined(InventoryItem item) =>
        item is { Officer: { } officer, ItemType: InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard } && officer.State != OfficerState.Locked
        && officer.ShardCount - item.Count < officer.Spec.Ranks[0].ShardsRequired;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _officer.Present(DataProvider, Context.Officer);
    }

    protected override void OnAboutToReleaseContext()
    {
        _officer.Drop();
        base.OnAboutToReleaseContext();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _amount.SetTextParameters(Context.Count);
        _animator.SetBoolSafe(s_joined, HasJoined(Context));
    }
}
