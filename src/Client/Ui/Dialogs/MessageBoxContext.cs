using System;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class MessageBoxContext : SettingsAsset
{
    public LocaleTextContext TitleContext;
    public LocaleTextContext DescriptionContext;
    public GenericButtonContext CustomButtonLeftKey;
    public GenericButtonContext CustomButtonRightKey;
    public MessageBox.ButtonLayoutMode ButtonMode;
    public MessageBox.TitleDecorMode TitleDecorMode;
    public Action<MessageBox.ButtonResult> OnSelection;
    public GSError ServerError;
}
