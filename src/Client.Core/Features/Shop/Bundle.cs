namespace Vantro.OrvexPlatform.Content;

/// <summary>An offer of the store.</summary>
public partial class Bundle
{
    public int GetSortOrder() => (int)SortOrder;
}
