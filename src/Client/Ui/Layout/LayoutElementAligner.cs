namespace Vantro.Client.UI;

/// <summary>Makes its object at least so high that it reaches down to another one.</summary>
public class LayoutElementAligner : Behaviour
{
    [Stored] SceneObject _bottomAlignment;

    protected override void OnEnabled() => RefreshLayout();

    protected override void OnRectChanged() => RefreshLayout();

    public void RefreshLayout()
    {
        if (GetComponent<LayoutElement>() is { } element)
            element.MinHeight = -Transform.InversePoint(_bottomAlignment.Transform.Position).Y;
    }
}
