/*
 * Offers the calls for greetings without any behaviour: listeners are dropped and so never called,
 * each id has the index -1, and no widget is handed out. Callers have to cope with null from
 * GetHailingFrequencyShipWidget.
 */
using System;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HailingFrequencies;

[NotBuilt]
public class HailingFrequenciesManager
{
    public static HailingFrequenciesManager Instance { get; } = new();

    /// <summary>-1 for one that was never sent.</summary>
    public int GetRecentlySentIndexOrder(long cosmeticId) => -1;

    public void AddHailingFrequencyReceivedListener(long fleetId, Action<Cosmetic> listener)
    {
    }

    public void RemoveHailingFrequencyReceivedListener(long fleetId, Action<Cosmetic> listener)
    {
    }

    /// <summary>From a pool; null before that is ready.</summary>
    public HailingFrequencyShipWidget GetHailingFrequencyShipWidget(Transform parent) => null;

    public void Release(HailingFrequencyShipWidget widget)
    {
    }
}
