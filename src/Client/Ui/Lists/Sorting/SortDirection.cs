namespace Vantro.Client.Sorting;

public enum SortDirection
{
    Descending, Ascending
}
