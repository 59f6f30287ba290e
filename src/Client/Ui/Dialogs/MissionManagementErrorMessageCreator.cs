using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Client.UI;

/// <summary>A mission couldn't be taken, dropped or claimed. The player needs no more than that.</summary>
public class MissionManagementErrorMessageCreator : IErrorMessageCreator
{
    const string TextCategory = "shared_common";

    public string Category => "mission";

    public MessageBoxContext CreateMessage(GSError error, object[] data)
    {
        var context = SettingsAsset.Create<MessageBoxContext>();
        context.TitleContext = new LocaleTextContext("mission_management_error_title", TextCategory);
        context.DescriptionContext = new LocaleTextContext("mission_management_error_body", TextCategory);
        return context;
    }
}
