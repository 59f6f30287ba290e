/*
 * Works out which ability each seat's officer brings and whether the seat is open. Update walks
 * the seats once and fills AbilityItemContexts, HasOfficers and BelowDeckAbilities together;
 * before its first call the array holds only nulls. Seats before FIRST_BELOW_DECK_OFFICER_INDEX
 * carry the officer ability, the later ones the below-deck ability with a state from StateOf.
 */
using System.Collections.Generic;
using AbilityType = Vantro.Orvex.Officers.OfficerAbilityItemContext.AbilityType;
using State = Vantro.Orvex.Officers.OfficerAbilityItemContext.State;

namespace Vantro.Orvex.Officers;

/// <summary>What a crew can do on its ship.</summary>
/// <param name="officers">By seat, from the captain on.</param>
public class OfficerAbilityGroupContext(IList<Officer?> officers, IShip? ship)
{
    public IList<Officer?> Officers => officers;
    public IShip? Ship => ship;
    public bool HasOfficers { get; private set; }
    public List<IBuffData> BelowDeckAbilities { get; } = new(FleetPlayerData.MAX_CREW_SIZE - FleetPlayerData.FIRST_BELOW_DECK_OFFICER_INDEX);
    public OfficerAbilityItemContext[] AbilityItemContexts { get; } = new OfficerAbilityItemContext[FleetPlayerData.MAX_CREW_SIZE];
    public bool HasActiveBelowDeckAbilities => BelowDeckAbilities.Count > 0;

    /// <summary>Asks everybody anew, seat by seat.</summary>
    public void Update()
    {
        HasOfficers = false;
        BelowDeckAbilities.Clear();
        for (var seat = 0; seat < AbilityItemContexts.Length; seat++)
        {
            // The list may be shorter than the crew; a seat past its end counts as empty.
            var officer = seat < officers.Count ? officers[seat] : null;
            HasOfficers |= officer != null;
            if (seat < FleetPlayerData.FIRST_BELOW_DECK_OFFICER_INDEX)
            {
                AbilityItemContexts[seat] = new OfficerAbilityItemContext(officer?.OfficerAbility, AbilityType.OfficerAbility);
                continue;
            }

            var state = StateOf(seat - FleetPlayerData.FIRST_BELOW_DECK_OFFICER_INDEX, officer);
            AbilityItemContexts[seat] = new OfficerAbilityItemContext(officer?.BelowDeckAbility, AbilityType.BelowDeckAbility, state);
            // An ability in a locked seat still gets its item context above but stays off this
            // list.
            if (state == State.Occupied && officer?.BelowDeckAbility is { } ability)
                BelowDeckAbilities.Add(ability);
        }
    }

    /// <summary>
    /// The locks are tested first, so a locked seat is reported as locked whoever sits in it.
    /// crewSlot counts from 0 at the first seat below deck: with three CrewSlots, 3 is
    /// LockedForever. A ship level equal to UnlockLevel already opens the seat.
    /// </summary>
    State StateOf(int crewSlot, Officer? officer) => ship?.Hull is not { } hull || crewSlot >= hull.CrewSlots.Count ? State.LockedForever
        : ship.Level < hull.CrewSlots[crewSlot].UnlockLevel ? State.LockedByLevel
        : officer == null ? State.Empty
        : officer.BelowDeckAbility != null ? State.Occupied
        : State.NoAbility;
}
