using System;

namespace Vantro.Orvex.Shop;

public partial class ShopSceneManager
{
    /// <summary>The tabs of one section of the shop: for each a text, an icon or both, and what its badge counts.</summary>
    [Serializable]
    public class TabContexts
    {
        [Stored] SectionID _sectionId;
        [Stored(Optional = true)] LocaleTextContext[] _localeTextContexts = [];
        [Stored(Optional = true)] PipTypeFilter[] _pipTypesFilters = [];
        [Stored(Optional = true)] LocaleTextContext[] _additionalLocaleTextContexts = [];
        [Stored(Optional = true)] string[] _iconIdentifiers = [];

        public SectionID SectionId => _sectionId;
        public PipTypeFilter[] PipTypes => _pipTypesFilters;
        public LocaleTextContext[] LocaleTextContexts { get => _localeTextContexts; set => _localeTextContexts = value; }

        /// <summary>The second lines of the tabs.</summary>
        public LocaleTextContext[] AdditionalLocaleTextContexts { get => _additionalLocaleTextContexts; set => _additionalLocaleTextContexts = value; }
        public string[] IconIdentifiers { get => _iconIdentifiers; set => _iconIdentifiers = value; }
    }
}
