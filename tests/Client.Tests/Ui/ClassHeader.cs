using Vantro.Client.UI;

namespace Vantro.Client.Tests.Ui;

sealed class ClassHeader : Widget<string>;
