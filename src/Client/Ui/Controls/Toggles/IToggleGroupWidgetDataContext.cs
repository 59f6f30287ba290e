/// <summary>One of several things to choose.</summary>
public interface IToggleGroupWidgetDataContext
{
    string LabelIdentifier { get; }
    object Value { get; }
    int Index { get; }
}
