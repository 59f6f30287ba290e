/*
 * Shows ships in an Avalonia list box without a screen, so that its scrolling can be timed. The
 * constructor sets Avalonia up, shows a window and runs the waiting jobs, after which the list has
 * its scroll viewer and its first rows. ScrollTo then moves the view and lays it out before it
 * returns; Length gives the farthest place to scroll to. Rows are recycled: a new ship reaches an
 * old row through its data context.
 */
using System;
using System.Collections.Generic;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.Themes.Simple;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Vantro.Client.Tools;

namespace Orvex.Benchmarks.Ui;

/// <summary>The ships of the workshop in a virtualised list box, with rows of the same parts and size as ours.</summary>
internal sealed class AvaloniaList
{
    private readonly Window _window;
    private readonly ListBox _list;
    private readonly ScrollViewer _view;

    public AvaloniaList(IReadOnlyList<ListedShip> ships, double width, double height)
    {
        // Avalonia can be set up only once in a process, so only one such list can be made there.
        AppBuilder.Configure<App>().UseHeadless(new AvaloniaHeadlessPlatformOptions()).SetupWithoutStarting();
        // The template ignores the ship it is given, because a recycled row gets others later.
        _list = new ListBox { ItemsSource = ships, ItemTemplate = new FuncDataTemplate<ListedShip>((_, _) => new Row(), supportsRecycling: true) };
        _window = new Window { Width = width, Height = height, Content = _list };
        _window.Show();
        // No main loop runs here, so waiting jobs are run by hand. The scroll viewer comes from
        // the list's template and can be found only after that.
        Dispatcher.UIThread.RunJobs();
        _view = _list.FindDescendantOfType<ScrollViewer>()!;
    }

    /// <summary>
    /// The farthest offset: content of 1,000 in a view of 300 scrolls up to 700.
    /// </summary>
    public double Length => _view.Extent.Height - _view.Viewport.Height;

    /// <summary>The name in the first row that is made.</summary>
    public string First => _list.FindDescendantOfType<Row>()!.Title;

    /// <summary>
    /// Counts the containers in the panel, not the ships in the list.
    /// </summary>
    public int RowCount => ((VirtualizingStackPanel)_list.ItemsPanelRoot!).Children.Count;

    public void ScrollTo(double distance)
    {
        _view.Offset = new Vector(0, distance);
        // Without this the layout would wait for the dispatcher, and the caller would time only
        // the setting of a number.
        _window.UpdateLayout();
    }

    private sealed class App : Application
    {
        /// <summary>
        /// The theme brings the templates of the controls; without one the list box would have no
        /// scroll viewer inside.
        /// </summary>
        public override void Initialize() => Styles.Add(new SimpleTheme());
    }

    /// <summary>
    /// A Panel lays its children over one another, so margins keep them apart: 76 on the left for
    /// the picture, 160 on the right for the value.
    /// </summary>
    private sealed class Row : Panel
    {
        private readonly TextBlock _title = new() { FontSize = 18, FontWeight = FontWeight.SemiBold, TextTrimming = TextTrimming.CharacterEllipsis };
        private readonly TextBlock _detail = new() { FontSize = 15, TextTrimming = TextTrimming.CharacterEllipsis };
        private readonly TextBlock _value = new()
        {
            FontSize = 18, HorizontalAlignment = HorizontalAlignment.Right, VerticalAlignment = VerticalAlignment.Center, Margin = new Thickness(0, 0, 16, 0)
        };

        public Row()
        {
            Height = 72;
            Children.Add(new Border { Width = 48, Height = 48, HorizontalAlignment = HorizontalAlignment.Left, CornerRadius = new CornerRadius(8), Background = Brushes.SteelBlue });
            Children.Add(new StackPanel { Margin = new Thickness(76, 0, 160, 0), VerticalAlignment = VerticalAlignment.Center, Spacing = 2, Children = { _title, _detail } });
            Children.Add(_value);
        }

        public string Title => _title.Text!;

        // Texts are set by hand as in our rows, which is quicker than bindings.
        protected override void OnDataContextChanged(EventArgs e)
        {
            // The context can also be empty or something else, and then the row keeps its old
            // texts.
            base.OnDataContextChanged(e);
            if (DataContext is ListedShip ship)
                (_title.Text, _detail.Text, _value.Text) = (ship.Name, ship.Place, $"{ship.Strength:N0}");
        }
    }
}
