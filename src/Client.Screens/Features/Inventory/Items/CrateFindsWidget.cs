using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>What may lie in a crate.</summary>
public class CrateFindsWidget : Widget<List<CrateFind>>, IDataContextProvider
{
    const float Heading = 26, Line = 98;

    /// <summary>Half of one says that there are more.</summary>
    const float MostLines = 5.5f;

    [Stored] LayoutElement _room;
    [Stored] DynamicListContainer _things;

    protected override void OnDidBindContext()
    {
        _room.PreferredHeight = Heading + Line * Math.Min((m_context.Count + 1) / 2, MostLines);
        _things.ClearAndGenerateContents(this, m_context);
    }

    protected override void OnAboutToReleaseContext() => _things.ClearContents();
}
