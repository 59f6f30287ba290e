/*
 * Turns presses on the interface into click commands while a test is set, that is, between Begin
 * and End. OnUpdate picks out the start of a single touch and drops hits under a TessaroIgnore;
 * Record then describes the target, adds the command to the test and raises Recorded.
 */
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Events;

namespace Halvane.Tessaro;

/// <summary>Adds whatever the tester presses to a test, while the game goes on as ever.</summary>
public sealed class TessaroRecorder : Behaviour
{
    TessaroTest? _test;

    public HubEvent Recorded;

    public bool IsRecording => _test != null;

    public void Begin(TessaroTest test) => _test = test;

    public void End() => _test = null;

    protected override void OnUpdate()
    {
        // Count is checked before the first touch is read, so an empty list is not indexed. Asking
        // for Began records a held finger once.
        if (_test == null || EventSystem.Current == null || Touches.Count != 1 || Touches.All[0] is not { Phase: TouchPhase.Began, Position: var place })
            return;
        if (EventSystem.Current.Raycast(place) is { } hit && hit.Object.GetComponentInParent<TessaroIgnore>() == null)
            Record(hit);
    }

    void Record(UiHit hit)
    {
        // A press on the label inside a button counts for the button that listens.
        var target = hit.Object.GetComponentInParent<IPointerClickHandler>() is Component listener ? listener.SceneObject : hit.Object;
        var command = new TessaroCommand { CommandType = TessaroCommandType.ClickElement, OriginalTargetName = target.Name };
        // An item of a list is described by the list's path and its index there, not by its own
        // path.
        if (target.GetComponentInParent<TessaroCollection>() is { } list && target.GetComponentInParent<CollectionItemIndexTag>() is { } item)
            (command.TargetHierarchyPath, command.TargetIndex) = (new HierarchyPath(list.SceneObject), item.ComputeIndex(list.SceneObject));
        else
            command.TargetHierarchyPath = new HierarchyPath(target);
        if (target.Transform is RectTransform area)
            command.LocalPosition = area.InversePoint(new(hit.ScreenPosition, 0));
        _test!.AddCommand(command, hit.Raycaster == null ? null : Camera.Main);
        Recorded.Raise();
    }
}
