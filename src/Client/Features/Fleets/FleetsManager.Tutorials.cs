#nullable enable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.ActivatedAbilities;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.FleetManagement;

/// <summary>What some ships can do is explained once, when the player has his first of them.</summary>
public partial class FleetsManager
{
    /// <summary>Of ships that strengthen others.</summary>
    [Stored] SlideShowDialogContext _brisendaBuiltSlideshowDialogContext = null!;

    /// <summary>Of ships that weaken hostiles.</summary>
    [Stored] SlideShowDialogContext _debufferBuildSlideshowDialogContext = null!;

    /// <summary>What to show after a ship was built. Whether the player knows it already, it says itself.</summary>
    public SlideShowDialogContext? TryGetShipBuiltSlideshowContext(InventoryItem shipItem)
    {
        var abilities = ActivatedAbilityManager.Instance;
        return abilities.HasAbility(shipItem.HullSpec, ActivatedAbilityType.SupportShip) ? _brisendaBuiltSlideshowDialogContext
            : abilities.HasAbility(shipItem.HullSpec, ActivatedAbilityType.DebuffShip) ? _debufferBuildSlideshowDialogContext
            : null;
    }

    /// <summary>Who left the game in the middle of it sees it again.</summary>
    void OnSectionChangeCompleted(SectionStatus status)
    {
        if (status.PreviousSection != SectionID.Login)
            return;

        Hub.SectionManager.OnSectionChangeCompleted -= OnSectionChangeCompleted;
        foreach (var dialog in new[] { _brisendaBuiltSlideshowDialogContext, _debufferBuildSlideshowDialogContext })
        {
            if (dialog == null || !dialog.IsStarted())
                continue;

            if (!dialog.IsViewed())
                Hub.SectionManager.TriggerSectionChange(SectionID.SlideShowDialog, dialog);
            return;
        }
    }
}
