using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>What the buttons say while chests are opened.</summary>
public class BundleDataLocaleSettings : SettingsAsset
{
    [Stored] GenericButtonContext _summaryOpenNextButtonContext = new();
    [Stored] GenericButtonContext _summaryOpenAllButtonContext = new();
    [Stored] GenericButtonContext _summaryDoneButtonContext = new();

    public GenericButtonContext SummaryOpenNextButtonContext => _summaryOpenNextButtonContext;
    public GenericButtonContext SummaryOpenAllButtonContext => _summaryOpenAllButtonContext;
    public GenericButtonContext SummaryDoneButtonContext => _summaryDoneButtonContext;
}
