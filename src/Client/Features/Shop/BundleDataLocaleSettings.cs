using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>What the buttons say while chests are opened.</summary>
public class BundleDataLocaleSettings : SettingsAsset
{
    const string ChestsCategory = "chests";

    [Stored] GenericButtonContext _summaryOpenNextButtonContext = Button("chests_summary_opennext");
    [Stored] GenericButtonContext _summaryOpenAllButtonContext = Button("chests_summary_openall");
    [Stored] GenericButtonContext _summaryDoneButtonContext = Button("chests_summary_done");

    public GenericButtonContext SummaryOpenNextButtonContext => _summaryOpenNextButtonContext;
    public GenericButtonContext SummaryOpenAllButtonContext => _summaryOpenAllButtonContext;
    public GenericButtonContext SummaryDoneButtonContext => _summaryDoneButtonContext;

    static GenericButtonContext Button(string identifier) => new()
    {
        OverrideLabelConfiguration = true, Interactable = true, MainTextContext = new LocaleTextContext(identifier, ChestsCategory) { OverrideBaseIdentifier = true }
    };
}
