/*
 * Holds an identifier that can be read and set.
 */
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class ImageSelector : Behaviour
{
    public string Identifier { get; set; }
}
