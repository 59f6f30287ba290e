/*
 * Explains why a lane can't be flown, then marks it as inaccessible on the panel. Explain is the
 * common path for one-way and locked lanes, and ShowPathInfoMessageBox picks the message by the
 * lane's type. A locked lane first needs its mission, which FetchMission requests; the answer
 * arrives in a callback that opens the popup. ShowPathInfoOn is set just before that popup and
 * cleared by the player's answer.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A tap on a lane that can't be flown in both directions; and what it shares with <see cref="LockedPathInteraction"/>.</summary>
public class OneWayPathInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    const long None = -1;

    /// <summary>A lane is being explained; further taps wait for the player's answer.</summary>
    protected bool ShowPathInfoOn { get; private set; }

    protected override void OnExecute() => Explain(InteractableType.OneWayPath, InputInteractionType.TapOneWayPathInfo);

    /// <summary>
    /// The caller names the lane type it handles, and a Poi of another type ends in Finish(false)
    /// with the panel unchanged.
    /// </summary>
    protected void Explain(InteractableType expected, InputInteractionType type)
    {
        if (Poi == null || Poi.InteractableType != expected)
        {
            Finish(false);
            return;
        }

        // Only the message box is held back while a popup is open; the panel is still updated and
        // the interaction still finishes. One-way lanes don't set the flag in this class, so their
        // message comes with each tap.
        if (!ShowPathInfoOn)
            ShowPathInfoMessageBox();
        Panel.SetInputInteractionType(type);
        InteractionUIContext.InvalidRadialState = InvalidRadialState.Inaccessible;
        Finish(true);
    }

    protected virtual void ShowPathInfoMessageBox()
    {
        if (Poi == null)
            return;

        if (Poi.InteractableType == InteractableType.OneWayPath)
        {
            GameEvents.UI_NAVIGATION_CLICK_ONE_WAY_PATH.Post();
            UIManager.Instance.ShowIncompleteFeatureMessageBox("ONE WAY PATHS", null);
            return;
        }

        GameEvents.UI_NAVIGATION_CLICK_LOCKED_PATH.Post();
        var lane = GameWorldManager.Instance.GetGalaxyNodeConnection(Poi.ID);
        // The buffer has room for the largest number of requirements a galaxy lane can have, and
        // GetRequirements returns how many it found. Only the first decides: none, or one that
        // isn't a mission, is logged and opens no popup.
        var requirements = new GalaxyNodeUnlockRequirement[GalaxyNode.Galaxy.MaxRequirementCount];
        if (lane.GetRequirements(ref requirements) <= 0)
            Log("ShowPathInfoMessageBox() No Unlock Requirements");
        else if (requirements[0].Type != GraphNodeConnectionRequirementType.Mission)
            Log($"ShowPathInfoMessageBox() Unlock Type not yet supported ({requirements[0].Type})");
        else
            FetchMission(lane, requirements[0].SourceId);
    }

    /// <param name="spec">The mission that unlocks the lane; null when it isn't known.</param>
    protected virtual void OnShowLockedPathByMissionPopup(GalaxyNodeConnection conn, IMission? spec, MissionLocationContainer? missionLocationContainer)
    {
        // With no known location, the popup still opens: the system name is looked up with None,
        // and choosing to view the mission goes nowhere. A location whose node can't be found
        // keeps its address but gets Vector3.Zero as its galaxy position.
        var location = missionLocationContainer?.MissionLocations.FirstOrDefault();
        var position = location != null && GameWorldManager.Instance.TryGetGalaxyNode(location.NodeAddress, out var node) ? node.GalaxyPosition : Vector3.Zero;
        var texts = InteractionHandler.FleetNavHelper;
        // Two parameters in fixed order, mission name and then system name, written into the
        // helper's shared message context. They have to be set before the box is made from it.
        texts.LockedPathMessageContext.TextParameters = [NameOf(spec?.Metadata?.MissionIdRefs?.LocaId ?? None), NameOf(location?.NodeAddress.System ?? None)];

        var box = MessageBoxContext.Message(texts.LockedPathTitleContext, texts.LockedPathMessageContext);
        box.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        box.ButtonColorMode = MessageBox.ButtonColorMode.NavyGreen;
        box.TitleDecorMode = MessageBox.TitleDecorMode.Error;
        box.CustomButtonLeftKey = Button(InteractionHandler.BackButtonContext);
        box.CustomButtonRightKey = Button(InteractionHandler.ViewMissionButtonContext);
        box.OnSelection = answer =>
        {
            // Cleared whatever the answer is; if it were cleared only on yes, going back would
            // keep later taps from opening the popup.
            ShowPathInfoOn = false;
            if (location != null && answer.IsYes())
                FleetsManager.Instance.OnViewLocationInSpace(location.NodeAddress, position, false, null, 0, true);
        };
        box.ShowInTurn();
    }

    /// <summary>
    /// Each outcome posts its own event, success or error. An empty list is handled like a failure,
    /// except that OnFailed also checks whether the wait is too late.
    /// </summary>
    void FetchMission(GalaxyNodeConnection lane, long missionId)
    {
        var waiting = ScreenManager.Await();
        MissionManager.Instance.GetMissionSpecs(missionId, waiting.Then<List<IMission>>(OnReceived, fail: OnFailed));

        void OnReceived(List<IMission> missions)
        {
            if (missions.FirstOrDefault() is { } mission)
            {
                GameEvents.UI_NAVIGATION_CLICK_LOCKED_PATH_SUCCESS.Post();
                Show(mission, MissionManager.Instance.GetMissionLocationContainer(mission.SpecId));
                return;
            }

            GameEvents.UI_NAVIGATION_CLICK_LOCKED_PATH_ERROR.Post();
            Log($"ShowPathInfoMessageBox() Failed to get MissionSpec ({missionId})");
            Show(null, null);
        }

        void OnFailed(GSError? error)
        {
            GameEvents.UI_NAVIGATION_CLICK_LOCKED_PATH_ERROR.Post();
            // After the wait has run out no popup is opened, but the event and the log entry are
            // still made.
            if (!waiting.IsTooLate)
                Show(null, null);
            Log($"ShowPathInfoMessageBox() Failed to get MissionSpec ({missionId}) error: {error}");
        }

        void Show(IMission? mission, MissionLocationContainer? locations)
        {
            // Set before the popup is opened, so that an answer given at once clears the flag and
            // isn't overwritten afterwards.
            ShowPathInfoOn = true;
            OnShowLockedPathByMissionPopup(lane, mission, locations);
        }
    }

    /// <summary>
    /// The id goes into a new context made from EntityTitleContext, so the shared one keeps its own
    /// parameters.
    /// </summary>
    string NameOf(long id) => LocaleUtilities.Localize(new LocaleTextContext(InteractionHandler.EntityTitleContext) { IdentifierParameters = [id] }, false, false);

    static GenericButtonContext Button(LocaleTextContext text) => new() { OverrideLabelConfiguration = true, LayoutType = ButtonLayoutType.LabelOnly, MainTextContext = text };
    static void Log(string error) => Debug.LogError(error, (int)OrvexLogGroups.Navigation);
}
