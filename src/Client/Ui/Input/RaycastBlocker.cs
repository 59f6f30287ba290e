namespace Vantro.Client.UI;

/// <summary>Keeps touches from what lies behind a rectangle, without drawing anything.</summary>
public class RaycastBlocker : Graphic
{
    protected override float VisibleAlpha => 0;

    protected override void BuildMesh(UiMesh mesh)
    {
    }
}
