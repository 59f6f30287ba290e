using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>A component, and where a file asks for it.</summary>
public readonly record struct AuthoredComponent(AuthoredFile File, XElement Place, Component Component);
