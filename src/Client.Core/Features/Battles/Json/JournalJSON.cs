using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class JournalJSON : ICompositedData<long>
{
    List<List<long>>? contentIdentifiers;

    public IList<string> LocalizationCategories => BattleContent.Categories;

    public List<List<long>> ContentIdentifiers => contentIdentifiers ??= BattleContent.Collect(BattleContent.FleetsOf(Result));
}
