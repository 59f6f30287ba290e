/*
 * Keeps the number on the greetings' pip up to date. Entering the ship details and any change to a
 * cosmetics flag both lead to Count, which takes the whole number from the manager instead of
 * adding or subtracting.
 */
namespace Vantro.Orvex.Notifications;

/// <summary>Greetings that the player hasn't looked at.</summary>
public class HailingFrequenciesPipManager : PipTypeManager
{
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public override void Initialize()
    {
        Hear(ref SectionManager.Entering, OnEnterSection);
        Hear(ref NewFlags.NewFlagSetEvent, OnFlagChanged);
        Hear(ref NewFlags.NewFlagClearedEvent, OnFlagChanged);
    }

    static CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.ShipManagement_Details)
            Count();
        // This handler only watches, so its answer is the same for every section and phase.
        return CheckFeedback.Ignore;
    }

    static void OnFlagChanged(NewFlagType type, long id)
    {
        if (type == NewFlagType.InventoryItemCosmetics)
            Count();
    }

    static void Count() =>
        PipType.HailingFrequencies.SetCount(HailingFrequenciesManager.Instance.HailingFrequenciesPipsAmount);
}
