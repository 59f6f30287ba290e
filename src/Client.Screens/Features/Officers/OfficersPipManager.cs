/*
 * Keeps the pip count for officers flagged as new, whose ids the breadcrumbs hold. Initialize
 * subscribes to the flags, the breadcrumbs and the leaving of sections. Leaving the officer
 * inventory marks the ids as seen, unless the way leads on to the showcase.
 */
namespace Vantro.Orvex.Notifications;

/// <summary>Officers whom the player hasn't looked at. Whoever leaves their list has seen them all.</summary>
public class OfficersPipManager : PipTypeManager
{
    readonly Breadcrumbs _breadcrumbs;

    public OfficersPipManager() => _breadcrumbs = new Breadcrumbs(NewFlagType.InventoryItemOfficers, Count);

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public override void Initialize()
    {
        NewFlags.InitialisedEvent += _breadcrumbs.Find;
        _breadcrumbs.Listen();
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    protected override void Clear()
    {
        // The instance is touched only while the manager is initialized; the breadcrumbs are
        // cleared either way.
        if (NewFlagsManager.Initialized)
            NewFlags.InitialisedEvent -= _breadcrumbs.Find;
        _breadcrumbs.Clear();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (status.CurrentSection == SectionID.OfficerInventory && status.NextSection != SectionID.OfficerShowcase)
        {
            _breadcrumbs.SeeAll(static id =>
            {
                // Ids that are no longer new are passed over, so SetSeen runs for new ones only.
                if (NewFlagType.InventoryItemOfficers.IsNew(id))
                    NewFlagType.InventoryItemOfficers.SetSeen(id);
            });
        }

        return CheckFeedback.Ignore;
    }

    void Count() => PipType.Officers.SetCount(_breadcrumbs.Ids.Count);
}
