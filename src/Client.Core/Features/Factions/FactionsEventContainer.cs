using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Gathers until the end of the tick which factions think better or worse of the player.</summary>
public class FactionsEventContainer(int capacity)
{
    readonly List<FactionsData> _levelUp = new(capacity);
    readonly List<FactionsData> _levelDown = new(capacity);

    public void AddLevelUp(FactionsData faction) => AddOnce(_levelUp, faction);
    public void AddLevelDown(FactionsData faction) => AddOnce(_levelDown, faction);

    public void FireEvents()
    {
        _levelUp.ForEach(static faction => FactionEvents.TriggerFactionLevelUp(faction.ID));
        _levelDown.ForEach(static faction => FactionEvents.TriggerFactionLevelDown(faction.ID));
        Clear();
    }

    public void Clear()
    {
        _levelUp.Clear();
        _levelDown.Clear();
    }

    static void AddOnce(List<FactionsData> factions, FactionsData faction)
    {
        if (!factions.Contains(faction))
            factions.Add(faction);
    }
}
