using Vantro.Client.UI;

namespace Vantro.Client.Core.Collections;

public class UIVfxControllerRuntimeSet : RuntimeSetWithEvents<UIVfxController>;
