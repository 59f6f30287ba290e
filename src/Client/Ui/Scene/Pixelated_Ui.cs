namespace Vantro.Client.Core;

/// <summary>Lets an animator drive the transition of an element's own material.</summary>
public class Pixelated_Ui : Behaviour
{
    static readonly int TransitionID = NameHash.Of("_Transition");

    [Stored] public float Transition = 1;

    Material? _objectMat;

    /// <summary>A copy, or all elements of this look would change together.</summary>
    protected override void OnStarted()
    {
        var graphic = GetComponent<Graphic>();
        if (graphic != null && graphic.Material != null)
            graphic.Material = _objectMat = new Material(graphic.Material);
    }

    protected override void OnLateUpdate()
    {
        if (_objectMat != null)
            _objectMat.Values.SetFloat(TransitionID, Transition);
    }

    protected override void OnDestroyed() => Destroy(_objectMat);
}
