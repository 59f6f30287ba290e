using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.PlayerProfile;

[NotBuilt]
public class FrameAndAvatarWidget : Widget<FrameAndAvatarContext>;
