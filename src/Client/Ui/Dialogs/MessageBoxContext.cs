using System;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class MessageBoxContext : SettingsAsset
{
    public LocaleTextContext TitleContext;
    public LocaleTextContext DescriptionContext;
    public LocaleTextContext CustomButtonLeftKey;
    public MessageBox.ButtonLayoutMode ButtonMode;
    public MessageBox.TitleDecorMode TitleDecorMode;
    public Action<MessageBox.ButtonResult> OnSelection;
}
