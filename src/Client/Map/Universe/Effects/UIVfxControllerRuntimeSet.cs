/*
 * Closes the generic set over UIVfxController as a concrete type, adding no members.
 */
namespace Vantro.Client.Core.Collections;

public class UIVfxControllerRuntimeSet : RuntimeSetWithEvents<UIVfxController>;
