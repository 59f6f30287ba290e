using System.Collections.Generic;

namespace Vantro.Orvex.PushNotifications;

/// <summary>A fleet stops mining: its hold is full, or the mine is empty.</summary>
public class MiningNotificationCreator : NotificationCreator
{
    [Stored] LocaleTextContext _miningSlotDepletedNotification = new();
    [Stored] LocaleTextContext _miningFleetCargoFullNotification = new();
    [Stored] LocaleTextContext _fleetName = new();

    protected override int Category => 4;

    protected override void Listen() => FleetEvents.PlayerFleetsChangedEvent += OnFleetsChanged;

    void OnFleetsChanged(List<FleetPlayerData> fleets)
    {
        foreach (var fleet in fleets)
        {
            if (fleet.IsMining)
                Update(fleet);
            else if (fleet.PreviousState == FleetState.Mining || fleet.CurrentState == FleetState.Mining)
                Cancel(Text(fleet.Index));
        }
    }

    void Update(FleetPlayerData fleet)
    {
        if (fleet is not { MiningData.MiningSpeed: > 0 and var speed, Timer.RemainingTime: var time })
            return;

        var untilFull = (int)((fleet.GetStat(StatType.CargoMax).CurrentValue - fleet.GetStat(StatType.CurrentCargo).CurrentValue) / speed);
        // Hold and mine end together when the mine outlasts the hold; the timer has run for a moment already.
        var message = time.TotalSeconds + 1 >= untilFull ? _miningFleetCargoFullNotification : _miningSlotDepletedNotification;
        Queue(Text(fleet.Index), WithName(message, _fleetName, fleet.Index), time);
    }
}
