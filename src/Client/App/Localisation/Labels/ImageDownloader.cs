/*
 * Accepts an image id with two options and does nothing.
 */
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class ImageDownloader : Behaviour
{
    public void SetLiveOpsImageID(string imageId, bool clearFirst, bool keepInCache)
    {
    }
}
