using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.HailingFrequencies;
using Vantro.Orvex.NewFlags;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Notifications;

/// <summary>Greetings that the player hasn't looked at.</summary>
public class HailingFrequenciesPipManager : IPipTypeManager
{
    public void Initialize()
    {
        Hub.SectionManager.OnEnterSection += OnEnterSection;
        NewFlagsManager.Instance.NewFlagSetEvent += OnFlagChanged;
        NewFlagsManager.Instance.NewFlagClearedEvent += OnFlagChanged;
    }

    public void Clear()
    {
        Hub.SectionManager.OnEnterSection -= OnEnterSection;
        if (!NewFlagsManager.Initialized)
            return;
        NewFlagsManager.Instance.NewFlagSetEvent -= OnFlagChanged;
        NewFlagsManager.Instance.NewFlagClearedEvent -= OnFlagChanged;
    }

    static CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.ShipManagement_Details)
            Count();
        return CheckFeedback.Ignore;
    }

    static void OnFlagChanged(NewFlagType type, long id)
    {
        if (type == NewFlagType.InventoryItemCosmetics)
            Count();
    }

    static void Count() =>
        Hub.PipManager.SetPipCount(PipType.HailingFrequencies, HailingFrequenciesManager.Instance.HailingFrequenciesPipsAmount, PipNotificationIconType.Number);
}
