using System;
using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Brings the station to another star, or off the map.</summary>
public partial class AllianceStarbaseManager
{
    Routine? _search;
    PathFinderResultData? _relocationPathData;

    /// <summary>Looks for a way along which it can be towed.</summary>
    /// <param name="callback">Gets the way, and its longest lane.</param>
    public void CalculateRelocationPath(NodeAddress target, Action<PathFinderResultData, int> callback)
    {
        Routines.StopCoroutine(_search);
        _search = Routines.StartCoroutine(FindWay(target, callback));
    }

    /// <summary>Sends the station along the way that was found last.</summary>
    public void RelocateAllianceStarbase(NodeAddress address, CallbackContainer<bool> callbacks)
    {
        if (Alliance is not { } alliance)
        {
            Debug.LogError("AllianceStarbaseManager.RelocateAllianceStarbase:: Alliance Profile can't be null");
            callbacks.OnError?.Invoke(null);
            return;
        }

        Service!.RelocateAllianceStarbase(address.NodeID, alliance.Id, _relocationPathData?.Nodes?.ToArray(), callbacks);
    }

    /// <summary>Asks the player first.</summary>
    public void RecallStarbase(CallbackContainer<bool>? callbacks)
    {
        if (Alliance is not { LocalPlayer: not null } alliance)
        {
            Debug.LogError("The Alliance Profile can't be null to Recall the ASB");
            return;
        }

        // Whoever recalls it may want to bring it elsewhere at once.
        var message = RemainingRelocationCooldown() is > 0 and var seconds
            ? new LocaleTextContext(_allianceLocaleSettings.RecallMessageRestingContext) { TextParameters = [LocaleUtilities.LocalizeTimeToTwoDegrees((long)(seconds * 1000))] }
            : _allianceLocaleSettings.RecallMessageContext;
        var box = MessageBoxContext.Message(_allianceLocaleSettings.RecallTitleContext, message);
        (box.ButtonMode, box.ButtonColorMode, box.IsStillTrue) =
            (MessageBox.ButtonLayoutMode.Custom, MessageBox.ButtonColorMode.NavyGreen, static () => LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase));
        (box.CustomButtonLeftKey, box.CustomButtonRightKey) = (_allianceLocaleSettings.RecallCancelButtonContext, _allianceLocaleSettings.RecallOkButtonContext);
        box.Ask(() => Service!.RecallStarbase(alliance.Id, callbacks));
    }

    IEnumerator FindWay(NodeAddress target, Action<PathFinderResultData, int> callback)
    {
        var (result, galaxy) = (new PathFinderResultData(), _gameWorldServiceCache.Required.Galaxy);
        var from = AllianceStarbaseState == StarbaseState.UNDEPLOYED ? new NodeAddress(GetAllianceStarbaseConfig()?.OriginSystemId ?? 0) : GetStarbaseAddress();
        yield return GalaxyPathFinder.FindPath(galaxy, from, target, Service!.GetMaxWarpRange(), false, result);
        _relocationPathData = result;
        callback(result, FindLargestWarpDistance(result));
    }

    int FindLargestWarpDistance(PathFinderResultData way)
    {
        var (systems, world) = (way.Nodes?.ToList() ?? [], _gameWorldServiceCache.Required);
        return systems.Zip(systems.Skip(1)).Where(static lane => lane.First != lane.Second)
            .Select(lane => (int)world.GetGalaxyNode(lane.First).GetDistanceToConnection(lane.Second)).DefaultIfEmpty().Max();
    }
}
