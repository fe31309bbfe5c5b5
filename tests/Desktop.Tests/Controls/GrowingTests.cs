/*
 * Shows fifty rows in a Growing list, changes the collection before and after the list has grown,
 * and checks that both hold the same rows in the same order.
 */
using System.Collections.ObjectModel;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;

namespace KEL.Desktop.Tests;

public class GrowingTests
{
    [AvaloniaFact]
    public void A_long_list_begins_short_and_follows_its_rows()
    {
        var rows = new ObservableCollection<string>(Enumerable.Range(1, 50).Select(row => $"Row {row}"));
        var list = new Growing { Rows = rows };
        var window = new Window { Width = 375, Height = 812, Content = new ScrollViewer { Content = list } };
        window.Show();
        Assert.InRange(list.ItemCount, 1, 20);

        // Changes before it has grown, within what is there and beyond it.
        rows.RemoveAt(2);
        rows.Insert(0, "First");
        rows[1] = "Second";
        rows.Add("Last");
        rows.RemoveAt(40);
        AssertGrown();

        // Emptying and filling the same collection again must work without setting Rows anew.
        rows.Clear();
        AssertGrown();
        foreach (var row in Enumerable.Range(1, 30))
            rows.Add($"New {row}");
        AssertGrown();
        list.Rows = null;
        Assert.Equal(0, list.ItemCount);
        window.Close();

        void AssertGrown()
        {
            // The list adds its remaining rows in queued work, so they are there only once the
            // jobs have run.
            Dispatcher.UIThread.RunJobs();
            Assert.Equal(rows, list.Items.Cast<string>());
        }
    }
}
