using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class ErrorDialogManager
{
    public IErrorMessageCreator DefaultErrorMessageCreator { get; } = new NoMessageCreator();

    public bool IsDialogDisplayed => false;

    public bool DoesErrorHaveCustomHandler(GSError error) => false;

    public void AddError(GSError error)
    {
    }

    public void AddError(MessageBoxContext context)
    {
    }

    public void EnableDialogOverride(MessageBoxContext context)
    {
    }

    public void DisableDialogOverride()
    {
    }

    public void ShowOverride()
    {
    }

    sealed class NoMessageCreator : IErrorMessageCreator
    {
        public string Category => "";
        public MessageBoxContext CreateMessage(GSError error, object[] data) => SettingsAsset.Create<MessageBoxContext>();
    }
}
