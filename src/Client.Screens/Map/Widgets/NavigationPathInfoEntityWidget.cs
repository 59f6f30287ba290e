using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Marks a lane that takes a toll, or that a mission opens. A click explains it.</summary>
public class NavigationPathInfoEntityWidget : Widget<GalaxyNodeConnection>
{
    const long None = -1;

    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored] LocaleTextContext _tollTitleContext = null!;
    [Stored] LocaleTextContext _tollInfoContext = null!;
    [Stored] LocaleTextContext _lockedTitleContext = null!;
    [Stored] LocaleTextContext _lockedInfoContext = null!;
    [Stored] LocaleTextContext _lockedSuperHighwayInfoContext = null!;

    /// <summary>Shown until the mission is known.</summary>
    [Stored] LocaleTextContext _lockedByMissionContext = null!;
    [Stored] SceneObject _lockIcon;
    [Stored] SceneObject _tollIcon;
    [Stored] SceneObject _directionIcon;
    [Stored] SceneObject _superHighwayLockIcon;

    GalaxyNodeUnlockRequirement[] _requirements = [];

    /// <summary>An answer for a lane that the widget stood for before is none of its business.</summary>
    int _binding;

    protected override void OnDidBindContext()
    {
        _binding++;
        if (_requirements.Length < GalaxyNode.Galaxy.MaxRequirementCount)
            _requirements = new GalaxyNodeUnlockRequirement[GalaxyNode.Galaxy.MaxRequirementCount];
        if (Context.GetRequirements(ref _requirements) <= 0)
        {
            Log("No Unlock Requirements");
            return;
        }

        switch (_requirements[0].Type)
        {
            case GraphNodeConnectionRequirementType.Resource:
                ShowToll();
                break;
            case GraphNodeConnectionRequirementType.Mission:
                ShowLock(_requirements[0].SourceId);
                break;
            default:
                Log($"Unlock Type not yet supported ({_requirements[0].Type})");
                break;
        }
    }

    void ShowToll()
    {
        var (lane, from, to) = (Context, Context.SourceNode, Context.DestinationNode);
        _tollInfoContext.TextParameters = lane.TollCost is { } toll
            ? [NameOf(from.TranslationId), NameOf(to.TranslationId), SpecManager.Instance.GetResourceSpec(toll.ResourceId) is { } resource ? LocaleUtilities.Amount(new ResourceData(resource, toll.Value)) : ""]
            : [NameOf(from.TranslationId), NameOf(to.TranslationId), ""];
        (_tooltipTrigger.Header, _tooltipTrigger.Description) = (_tollTitleContext, new LocaleTextContext(_tollInfoContext));
        ShowIcons(_tollIcon);
        _directionIcon.SetActive(true);
        var way = to.GalaxyPosition - from.GalaxyPosition;
        MapPointer.Turn(_directionIcon.Transform, new Vector2(way.X, way.Z));
    }

    void ShowLock(long missionId)
    {
        var isSuperHighway = Context.IsSuperHighway();
        ShowIcons(!isSuperHighway ? _lockIcon : GameWorldManager.Instance.PlayerCanSeeSuperHighways() ? _superHighwayLockIcon : null);
        (_tooltipTrigger.Header, _tooltipTrigger.Description) = (_lockedTitleContext, _lockedByMissionContext);
        var binding = _binding;
        MissionManager.Instance.GetMissionSpecs(missionId, new CallbackContainer<List<IMission>>(missions =>
        {
            if (binding == _binding)
                OnGetMissionSpecsSuccess(missions);
        }, OnGetMissionSpecsFail, CallbackErrorHandling.HandleError));
    }

    void OnGetMissionSpecsSuccess(List<IMission> missions)
    {
        if (missions.FirstOrDefault() is not { } mission)
            return;

        GameEvents.UI_NAVIGATION_CLICK_LOCKED_PATH_SUCCESS.Post();
        var location = MissionManager.Instance.GetMissionLocationContainer(mission.SpecId)?.MissionLocations.FirstOrDefault();
        _tooltipTrigger.Description = new LocaleTextContext(Context.IsSuperHighway() ? _lockedSuperHighwayInfoContext : _lockedInfoContext)
        {
            TextParameters = [NameOf(mission.Metadata?.MissionIdRefs?.LocaId ?? None), NameOf(location?.NodeAddress.System ?? None)]
        };
    }

    static void OnGetMissionSpecsFail(GSError? error)
    {
        GameEvents.UI_NAVIGATION_CLICK_LOCKED_PATH_ERROR.Post();
        Log($"Failed to get MissionSpec error: {error}");
    }

    void ShowIcons(SceneObject? shown)
    {
        foreach (var icon in (SceneObject?[])[_lockIcon, _tollIcon, _superHighwayLockIcon, _directionIcon])
        {
            if (icon != null)
                icon.SetActive(icon == shown);
        }
    }

    static string NameOf(long? translationId) => LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [translationId ?? None] }, false, false);

    static void Log(string error) => Debug.LogError(error, (int)OrvexLogGroups.Navigation);
}
