using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

/// <summary>Territories as players see them.</summary>
internal sealed class TerritoryViews(Takeovers takeovers, TakeoverCalendar calendar, ServerClock clock)
{
    public TerritoryOwner Owner(int instance, Territory territory) => new() { TerritoryId = territory.Id, OwnerId = takeovers.OwnerOf(instance, territory) };

    /// <summary>The fight that is on, or else the next one.</summary>
    public TerritoryTakeover Takeover(int instance, Territory territory)
    {
        var takeover = calendar.Next(territory, clock.Now);
        return new TerritoryTakeover
        {
            TerritoryId = territory.Id, StartTime = Timestamp.FromDateTime(takeover.Starts), EndTime = Timestamp.FromDateTime(takeover.Ends), Scores = { takeovers.Scores(instance, takeover) },
        };
    }

    public AllianceTerritorySlots Slots(Alliance alliance)
    {
        var slots = takeovers.SlotsOf(alliance);
        return new AllianceTerritorySlots
        {
            AllianceId = slots.Alliance, SlotSize = slots.Size, AssignedSlots =
            {
                slots.Territories.ToDictionary(slot => slot.Key, slot => new AllianceAssignedTerritorySlot
                {
                    TerritoryId = slot.Key,
                    State = slot.Value ? AllianceAssignedTerritorySlot.Types.TerritorySlotState.Owned : AllianceAssignedTerritorySlot.Types.TerritorySlotState.Takeover,
                }),
            },
        };
    }
}
