using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class JournalHeadersJSON : ICompositedData<long>
{
    List<List<long>>? contentIdentifiers;

    public IList<string> LocalizationCategories => BattleContent.Categories;

    public List<List<long>> ContentIdentifiers =>
        contentIdentifiers ??= BattleContent.Collect((Headers ?? new List<JournalHeader>()).SelectMany(BattleContent.FleetsOf));
}
