namespace Vantro.Client.Sorting;

/// <summary>What a change of a <see cref="SelectableListData{T}"/> touched. 0 is nothing.</summary>
public static class SelectableListDirtyFlags
{
    public const int ELEMENT_LIST = 1;
    public const int SELECTED_ELEMENT = 2;
    public const int SORT_OPTIONS_LIST = 4;
    public const int SELECTED_SORT_OPTIONS = 8;
    public const int Everything = 15;
}
