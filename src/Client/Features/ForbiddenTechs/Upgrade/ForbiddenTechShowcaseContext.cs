/*
 * Holds one tech with its chances and builds a row per chance type on top of them. The constructor
 * and UpdateContext create the chances only once there is a tech, and then build the rows. A later
 * update goes into the existing chances, so the rows stay valid. Without a tech the chances are
 * null and the row list is empty.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>One tech, and what can be done to improve it. All parts of its screen share the chances.</summary>
public class ForbiddenTechShowcaseContext
{
    ForbiddenTechChances? _forbiddenTechUpgradeChancesData;

    public ForbiddenTechShowcaseContext(InventoryItem? item, IList<HudResourceData> hudResources)
    {
        ResourceList = new GenericHudResourcesData(hudResources.AsEnumerable(), null);
        ForbiddenTech = item;
        if (item != null)
            ForbiddenTechUpgradeChancesData = new ForbiddenTechChances(item);
        GenerateUpgradeRowContexts();
    }

    public GenericHudResourcesData ResourceList { get; }
    public InventoryItem? ForbiddenTech { get; private set; }
    public List<ForbiddenTechUpgradeRowContext> ForbiddenTechUpgradeRowContexts { get; private set; } = [];

    public ForbiddenTechChances? ForbiddenTechUpgradeChancesData
    {
        get => _forbiddenTechUpgradeChancesData;
        set
        {
            if (!ReferenceEquals(value, _forbiddenTechUpgradeChancesData))
                _forbiddenTechUpgradeChancesData = value;
        }
    }

    /// <param name="item">Null keeps the one that it shows.</param>
    public void UpdateContext(InventoryItem? item)
    {
        ForbiddenTech = item ?? ForbiddenTech;
        if (ForbiddenTechUpgradeChancesData != null)
        {
            // The rows hold this same object, so it is updated in place and they need no
            // rebuilding.
            ForbiddenTechUpgradeChancesData.UpdateInventoryItem(item);
            return;
        }

        if (ForbiddenTech == null)
            return;
        ForbiddenTechUpgradeChancesData = new ForbiddenTechChances(ForbiddenTech);
        GenerateUpgradeRowContexts();
    }

    /// <summary>
    /// Rows keep the chances they were created with, so this has to run again after another object
    /// is assigned to ForbiddenTechUpgradeChancesData.
    /// </summary>
    public void GenerateUpgradeRowContexts() => ForbiddenTechUpgradeRowContexts = ForbiddenTechUpgradeChancesData is not { } chances ? [] :
    [
        ForbiddenTechUpgradeRowContext.CreateContext(chances, ForbiddenTechUpgradeChanceType.ForbiddenTechChanceKethtrial),
        ForbiddenTechUpgradeRowContext.CreateContext(chances, ForbiddenTechUpgradeChanceType.ForbiddenTechChanceStreak)
    ];
}
