namespace Vantro.Client.Tools;

/// <summary>Chooses one of the watches of a day.</summary>
public sealed class WatchToggle : ToggleWidget<Watch>;

public sealed record Watch(string Name, int Index) : IToggleGroupWidgetDataContext
{
    public string LabelIdentifier => Name;
    public object Value => Name;
}
