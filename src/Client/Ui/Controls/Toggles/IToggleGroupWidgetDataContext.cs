/// <summary>Something to choose among several.</summary>
public interface IToggleGroupWidgetDataContext
{
    string LabelIdentifier { get; }
    object Value { get; }
    int Index { get; }
}
