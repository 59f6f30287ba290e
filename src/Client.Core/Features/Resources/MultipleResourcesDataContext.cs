namespace Vantro.Client.UI;

/// <summary>A row of resources.</summary>
public class MultipleResourcesDataContext
{
    public ResourceData[] TheResourceTypes = [];
}
