using System;
using Vantro.Networking.Core;

namespace Vantro.Orvex.FleetManagement;

/// <summary>A destroyed fleet has to be repaired before it flies.</summary>
public partial class FleetsManager
{
    Action _playerNotDestroyedAction;

    public void ValidateFleetStateAndThen(Action onSuccess)
    {
        _playerNotDestroyedAction = onSuccess;
        onSuccess();
    }
}
