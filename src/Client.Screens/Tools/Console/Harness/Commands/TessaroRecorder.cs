/*
 * Watches touches in each update and turns a new press into a click command of the test given to
 * Begin, until End clears it. A press is looked up among the screen's elements first, and in the
 * world only if none is hit. Record then describes the target, adds the command and raises
 * Recorded.
 */
using System.Numerics;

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
        // Only the first moment of a single touch counts, so holding or dragging adds no more
        // commands.
        if (_test == null || EventSystem.Current == null || Touches.Count != 1 || Touches.All[0] is not { Phase: TouchPhase.Began, Position: var place })
            return;

        if (EventSystem.Current.Raycast(place) is { Object: var element })
            Record(element.GetComponentInParent<IPointerClickHandler>() is Component listener ? listener.SceneObject : element, place, null);
        else if (Camera.Main != null && Collider.Cast(Camera.Main.ScreenRay(place)) is { } touched)
            Record(touched.Collider.SceneObject, place, Camera.Main);
    }

    /// <param name="camera">Null for what lies on the screen.</param>
    void Record(SceneObject target, Vector2 place, Camera? camera)
    {
        if (target.GetComponentInParent<TessaroIgnore>() != null)
            return;

        var command = new TessaroCommand { CommandType = TessaroCommandType.ClickElement, OriginalTargetName = target.Name };
        // An item of a list is stored as the list's path and its index there, not by a path of its
        // own.
        if (target.GetComponentInParent<TessaroCollection>() is { } list && target.GetComponentInParent<CollectionItemIndexTag>() is { } item)
            (command.TargetHierarchyPath, command.TargetIndex) = (new HierarchyPath(list.SceneObject), item.ComputeIndex(list.SceneObject));
        else
            command.TargetHierarchyPath = new HierarchyPath(target);
        if (target.Transform is RectTransform area)
            command.LocalPosition = area.InversePoint(new Vector3(place, 0));
        // Added before the event, as the listener looks for the new command at the end of the
        // test.
        _test!.AddCommand(command, camera);
        Recorded.Raise();
    }
}
