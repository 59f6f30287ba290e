namespace Vantro.Orvex.Rewards;

/// <summary>Somebody of whom the player has just heard: a card, how much is known of them now, and whether they join.</summary>
public class OfficerGainWidget : Widget<InventoryItem>
{
    static readonly int s_joined = NameHash.Of("Joined");

    [Stored] OfficerWidget _officer;
    [Stored] OfficerInfoWidget _looks;
    [Stored] TextLocalizer _amount;

    /// <summary>How much there is of what it takes until the officer joins.</summary>
    [Stored] ProgressBarWidget _held;
    [Stored] Animator _animator;

    /// <summary>Whether an officer joins with this item. One who is a reward comes at once; several of one officer are recommendations.</summary>
    public static bool HasJoined(InventoryItem item) => item is { Officer: { } officer, ItemType: InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard }
        && (officer.State == OfficerState.Locked ? item is { ItemType: InventoryItemType.InventoryOfficer, Count: <= 1 } : officer.ShardCount - item.Count < officer.Spec.Ranks[0].ShardsRequired);

    /// <summary>The line that introduces somebody who joins; nothing for nobody.</summary>
    public static LocaleTextContext? Introduce(InventoryItem? item)
    {
        if (item?.Officer.Spec.IdRefs is not { } newcomer)
            return null;

        var words = new LocaleTextContext("officer_desc_{0}", OfficersLocaleSettings.OfficersCategory) { IdentifierParameters = [newcomer.LocaId] };
        return new LocaleTextContext("chests_newcomer", "chests") { TextParameters = [OfficerUtils.GetOfficerShortName(newcomer.LocaId), LocaleUtilities.Localize(words, false, false)] };
    }

    protected override void OnDidBindContext()
    {
        _looks.ShowLockedInGrey = !HasJoined(Context);
        _officer.Present(DataProvider, Context.Officer);
    }

    protected override void OnAboutToReleaseContext()
    {
        _officer.Drop();
        _held.Drop();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _amount.SetTextParameters(Context.Count);
        _animator.SetBoolSafe(s_joined, HasJoined(Context));
        var isWaitedFor = Context.Officer.State == OfficerState.Locked && !HasJoined(Context);
        _held.Transform.Parent!.SceneObject.SetActive(isWaitedFor);
        _held.Present(DataProvider, isWaitedFor ? Context.Officer.Progress : null);
    }
}
