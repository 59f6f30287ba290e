/*
 * Writes the state of the tutorial as one block of rich text, rebuilt at most once per half second
 * of real time while enabled. BuildData starts with the common lines and lets AddTutorial append
 * the mission, its objectives, the steps of the current objective and the wait reason. All the Add
 * methods write to the shared _tutorialBuilder, so the order of their calls is the order on
 * screen. Marked puts the highlighter around the current objective and step, and With turns a text
 * context and an ID into localized text.
 */
using System.Text;
using static Vantro.Orvex.Tutorial.TutorialManager;

namespace Vantro.Client.Tools;

/// <summary>How far the player is led: the mission, its objectives, the steps of the present one, and why the next step waits.</summary>
public sealed class DebugTutorialData : Behaviour
{
    const long INVALID_ID = -1;
    const double Pace = 0.5;

    [Stored] Label _tutorialData;
    [Stored] MissionsLocaleSettings _missionLocaleSettings;
    [Stored] string _startMarkHighlighter = "<mark=#8EDBFD55>";
    [Stored] string _endMarkHighlighter = "</mark>";

    readonly StringBuilder _tutorialBuilder = new();
    double _nextLook;

    /// <summary>
    /// Zero makes the first update after enabling rebuild the text at once instead of waiting out
    /// the rest of the old interval.
    /// </summary>
    protected override void OnEnabled() => _nextLook = 0;

    /// <summary>Most of it changes without any news.</summary>
    protected override void OnUpdate()
    {
        if (Clock.RealTime < _nextLook)
            return;

        _nextLook = Clock.RealTime + Pace;
        BuildData(IsTutorialCompleted());
    }

    /// <summary>
    /// With forceHide only the common lines remain; OnUpdate passes true once the tutorial is
    /// completed. The label is set in either case, so details of an earlier look don't linger.
    /// </summary>
    public void BuildData(bool forceHide)
    {
        _tutorialBuilder.Clear().Append("=== Common Data ===\n")
            .Append($"Current Section: <b>{SectionManager.Current}</b> \n")
            .Append($"Is Tutorial Active?: <b>{IsActive}</b> \n")
            .Append($"Is Input Blocked?: <b>{IsBlockingInput}</b> \n\n");
        if (IsActive && !forceHide)
            AddTutorial(TutorialManager.Instance);
        _tutorialData.Text = _tutorialBuilder.ToString();
    }

    void AddTutorial(TutorialManager tutorial)
    {
        _tutorialBuilder.Append("=== Tutorial Data ===\n");
        if (tutorial.GetCurrentMission() is not { } mission)
        {
            _tutorialBuilder.Append("//// Current mission is NULL ////\n");
            return;
        }

        LocaleTextContext? title = null;
        _tutorialBuilder.Append(_missionLocaleSettings.TryGetLocale(mission.Type, ref title) && title != null
            ? $"Current Mission: \n - {With(title, mission.Metadata.MissionIdRefs.LocaId)} \n\n" : "/// Current Mission is NULL ///\n\n");

        _tutorialBuilder.Append(mission.Objectives.Count > 0 ? "Mission Objectives:\n" : "Mission Objectives:\n/// No objectives found ///\n");
        // Without a current objective the right side is null, which equals no ID, so nothing is
        // marked.
        foreach (var objective in mission.Objectives)
            AddObjective(objective, isCurrent: objective.Id == tutorial.GetCurrentObjective()?.Id);

        _tutorialBuilder.Append("\nAction Flow:\n");
        // Missing steps count as an empty list: the heading and the wait reason still appear.
        var steps = tutorial.GetCurrentObjectiveSteps() ?? [];
        for (var i = 0; i < steps.Count; i++)
            AddStep(tutorial, steps[i], i);
        _tutorialBuilder.Append($"\nWait Reason: {tutorial.GetCurrentStepWaitReason()}");
    }

    void AddObjective(IMissionObjective objective, bool isCurrent)
    {
        LocaleTextContext? text = null, narrative = null;
        if (!_missionLocaleSettings.TryGetElementInfo(objective.ElementType, objective.State, ref text, ref narrative) || text == null)
            _tutorialBuilder.Append("/// Current Objective is NULL ///\n");
        else
            _tutorialBuilder.Append("- ").Append(Marked(With(text, objective.IdRefs.LocaStringId), isCurrent)).Append(" \n");
    }

    void AddStep(TutorialManager tutorial, ActionFlow step, int index)
    {
        // A step without a text ID is named by its place, counted from 0: the third one becomes
        // "Step 2". Any other takes its tooltip text, with TransId as the parameter of the
        // identifier.
        var tip = step.TransId == INVALID_ID ? $"Step {index}" : With(new LocaleTextContext("tooltip_{0}", "entity") { OverrideBaseIdentifier = true }, step.TransId);
        var target = tutorial.FindComponentByID(step.ActionId);
        var line = $"[{(StepTypes)step.Type}] {tip} {(target != null ? $"({target.TutorialId} : {target.Name})" : "(No component attached)")}";
        _tutorialBuilder.Append("- ").Append(Marked(line, IsSame(step, tutorial.GetCurrentStep()))).Append('\n');
    }

    string Marked(string line, bool isCurrent) => isCurrent ? $"{_startMarkHighlighter} {line} {_endMarkHighlighter}" : line;

    /// <summary>
    /// Compares type, action and text ID instead of the reference, so an equal step in another
    /// object still counts as current. Steps that agree in all three are marked together.
    /// </summary>
    static bool IsSame(ActionFlow step, ActionFlow? other) => other != null && (step.Type, step.ActionId, step.TransId) == (other.Type, other.ActionId, other.TransId);

    /// <summary>
    /// The ID is set on a new context made from the given one, so the context that came from the
    /// settings doesn't have its own parameters replaced.
    /// </summary>
    static string With(LocaleTextContext text, object id) => LocaleUtilities.Localize(new LocaleTextContext(text) { IdentifierParameters = [id] }, false, false);
}
