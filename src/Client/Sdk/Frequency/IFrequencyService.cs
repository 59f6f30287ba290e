using System.Collections.Generic;

namespace Halvane.FrequencyCapping;

public interface IFrequencyService
{
    bool CanDisplay(IFrequent item);

    /// <summary>Counts that the item has been shown just now. Whoever says so also stores the counts.</summary>
    void AddImpression(IFrequent item);

    /// <summary>The caps that are reached.</summary>
    HashSet<FrequencyUnit> FrequencyUnitsUnfulfilled(IFrequent item);
}
