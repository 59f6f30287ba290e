namespace Vantro.Client.Sorting;

/// <summary>A list from which the player can leave some out.</summary>
public interface IFilteredList
{
    /// <summary>What each switch shows.</summary>
    ContainerOptionContext OptionContext { get; }

    /// <summary>How many filters count.</summary>
    int SelectedFiltersAmount { get; }

    void ApplyFilter();
    void CancelFilter();
}
