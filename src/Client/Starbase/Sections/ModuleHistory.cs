using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>The modules that lie behind the one that is shown. Whoever came from another one goes back to that first.</summary>
/// <param name="forgetsDetours">Whether a module that was passed on the way here leads back.</param>
sealed class ModuleHistory(bool forgetsDetours)
{
    public const int NoModule = -1;

    /// <summary>Seconds: a second click on a way to another module doesn't count.</summary>
    const double MinTimeBetweenModuleChange = 0.5;

    readonly Stack<int> _moduleViewedHistory = new();
    double _lastModuleEnterTime = double.NegativeInfinity;

    public int CurrentModuleID { get; set; } = NoModule;

    // The clock begins anew with each start of the game.
    bool IsTooSoon => Clock.Time - _lastModuleEnterTime is >= 0 and < MinTimeBetweenModuleChange;

    public bool IsLastID(int id) => !_moduleViewedHistory.TryPeek(out var last) || last == id;

    /// <returns>False for a click too many.</returns>
    public bool TryEnter(int id)
    {
        if (IsTooSoon)
            return false;

        _lastModuleEnterTime = Clock.Time;
        if (forgetsDetours && _moduleViewedHistory.Contains(id))
            while (_moduleViewedHistory.Pop() != id) { }
        else if (CurrentModuleID != NoModule)
            _moduleViewedHistory.Push(CurrentModuleID);
        CurrentModuleID = id;
        return true;
    }

    /// <summary>Afterwards the one behind it is the current one, or none.</summary>
    /// <returns>False when nothing lies behind this one, or for a click too many.</returns>
    public bool TryGoBack(int from)
    {
        if (IsLastID(from))
        {
            CurrentModuleID = NoModule;
            return false;
        }

        if (IsTooSoon)
            return false;

        CurrentModuleID = _moduleViewedHistory.Pop();
        return true;
    }

    public void Clear()
    {
        _moduleViewedHistory.Clear();
        CurrentModuleID = NoModule;
    }
}
