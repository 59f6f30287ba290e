namespace Vantro.Engine.Ui;

/// <summary>Lets a control be heard: a breath when the pointer comes, and a sound of its own when it is pressed.</summary>
public sealed class StateSound : Behaviour, ISelectableLook
{
    [Stored] private string hovered = "ui_hover";
    [Stored] private string pressed = "ui_click";
    private SelectableState last;

    public string Pressed => pressed;

    public void Show(SelectableState state, bool instant)
    {
        var name = state switch
        {
            SelectableState.Pressed => pressed,
            SelectableState.Hovered when last == SelectableState.Normal => hovered,
            _ => "",
        };
        last = state;
        if (!instant && name.Length > 0 && AudioManager.Instance is { } manager)
        {
            manager.Post(name);
        }
    }
}
