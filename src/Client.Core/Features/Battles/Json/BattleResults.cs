using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class BattleResults : ICompositedData<long>
{
    List<List<long>>? contentIdentifiers;

    public IList<string> LocalizationCategories => BattleContent.Categories;

    public List<List<long>> ContentIdentifiers =>
        contentIdentifiers ??= BattleContent.Collect((Results ?? new List<BattleResult>()).SelectMany(BattleContent.FleetsOf));
}
