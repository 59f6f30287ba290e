using System.Globalization;

namespace Vantro.Orvex.Tutorial;

/// <summary>How the things are called that steps point at. What the content of missions names must be built in the same way.</summary>
public partial class TutorialManager
{
    [Stored] string _moduleIDPrefix = "module_";
    [Stored] string _galaxyNodeIDPrefix = "galaxy_";
    [Stored] string _planetIDPrefix = "planet_";
    [Stored] string _npcIDPrefix = "npc_";
    [Stored] string _fleetIDPrefix = "fleet_";
    [Stored] string _placeIDPrefix = "place_";
    [Stored] string _offerIDPrefix = "offer_";
    [Stored] string _systemLocationMarkerID = "marker_";

    /// <summary>Leads on with a mission, and claims what it pays.</summary>
    [Stored] string _missionGoButtonID = "mission_go";
    [Stored] string _missionQuitButtonID = "m41_quit_ftue_workaround";

    public string GetModuleTutorialID(ModuleData moduleData) => GetModule3dID(moduleData.ModuleID);
    public string GetModule3dID(long actionId) => With(_moduleIDPrefix, actionId);
    public string GetModuleUIID(long moduleId) => With(_moduleIDPrefix + "ui_", moduleId);
    public string GetFleetUIID(long fleetIndex) => With(_fleetIDPrefix + "ui_", fleetIndex);
    public string GetOfferUIID(long offerId) => With(_offerIDPrefix, offerId);
    public string GetPlaceUIID(SectionID place) => _placeIDPrefix + place;
    public string GetGalaxyNodeTutorialID(GalaxyNode galaxyNode) => GetGalaxyNodeTutorialID(galaxyNode.ID);
    public string GetGalaxyNodeTutorialID(long actionId) => With(_galaxyNodeIDPrefix, actionId);
    public string GetPlanetTutorialID(PlanetIconData planetIconData) => GetPlanetTutorialID(planetIconData.ID);
    public string GetPlanetTutorialID(long actionId) => With(_planetIDPrefix, actionId);
    public string GetNPCTutorialID(long actionId) => With(_npcIDPrefix, actionId);
    public string GetFleetTutorialID(long actionId) => With(_fleetIDPrefix, actionId);
    public string GetMissionMarkerID(long id) => With(_systemLocationMarkerID, id);

    /// <summary>The step finds its target by this. A step without one answers with its argument.</summary>
    public long GetCurrentTargetHash(ActionFlow step) => (StepTypes)step.Type switch
    {
        StepTypes.NPC => MurMurHash3.Hash(GetNPCTutorialID(_currentTutorialObjective?.Attributes?.DefeatNpcInstantiatedAttribues?.NpcId ?? 0)),
        StepTypes.SystemItem => MurMurHash3.Hash(GetPlanetTutorialID(step.ActionId)),
        StepTypes.Galaxy => MurMurHash3.Hash(GetGalaxyNodeTutorialID(step.ActionId)),
        StepTypes.Module => MurMurHash3.Hash(GetModule3dID(step.ActionId)),
        StepTypes.SystemLocationMarker => MurMurHash3.Hash(GetMissionMarkerID(_currentTutorialObjective?.Id ?? 0)),
        StepTypes.EndMissionCollect => GoButtonHash,
        _ => step.ActionId
    };

    int GoButtonHash => MurMurHash3.Hash(_missionGoButtonID);
    int QuitButtonHash => MurMurHash3.Hash(_missionQuitButtonID);

    static bool IsFor(ActionFlow step, string button) => step.Type == (long)StepTypes.Button && step.ActionId == MurMurHash3.Hash(button);

    static string With(string prefix, long id) => prefix + id.ToString(CultureInfo.InvariantCulture);
}
