/*
 * Copies the band's name, its fame and the player's figures into properties when the page is made,
 * and writes them back only on SaveCommand. Each figure goes through SetFigure, which holds it
 * between 0 and 100. Save runs inside one transaction: first the name if it changed, then the fame
 * of all members, then the player's own row. The header is updated after that, and the
 * confirmation appears.
 */
using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>Sets the band's name, its fame in each region, and the player's skills and moods.</summary>
public sealed class DevInternalPlayerBandEditorViewModel : ViewModelBase
{
    public DevInternalPlayerBandEditorViewModel()
    {
        BandName = GameManager.bandName;
        (LocalPop, USAPop, UKPop, EUPop, CAPop) = (Attributes.LocalPop, Attributes.UsaPop, Attributes.UkPop, Attributes.EuPop, Attributes.CAPop);
        (OCPop, SKPop, JPPop, AFPop) = (Attributes.OCPop, Attributes.SKPop, Attributes.JPPop, Attributes.AFPop);
        // Without a player's row the page still opens, with the figures of a new BandMembers.
        var player = Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers WHERE player = 1") ?? new BandMembers();
        (Singing, Rapping, Screaming, Live, Dancing) = (player.singing, player.rapping, player.screaming, player.live, player.dancing);
        (Songwriting, Producing, Talent, Creativity, Happiness, Chemistry) =
            (player.songwriting, player.producing, player.talent, player.creativity, player.happiness, player.chemistry);
        SaveCommand = new DelegateCommand(() =>
        {
            // The header is updated only after the transaction, so that it comes after the new
            // name and figures are written.
            Db.InTransaction(Save);
            UIMaster.updateHeaderUI();
            IsConfirmationVisible = true;
        });
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public string BandName { get; set => SetProperty(ref field, value); } = "";

    public float LocalPop { get; set => SetFigure(ref field, value); }
    public float USAPop { get; set => SetFigure(ref field, value); }
    public float UKPop { get; set => SetFigure(ref field, value); }
    public float EUPop { get; set => SetFigure(ref field, value); }
    public float CAPop { get; set => SetFigure(ref field, value); }
    public float OCPop { get; set => SetFigure(ref field, value); }
    public float SKPop { get; set => SetFigure(ref field, value); }
    public float JPPop { get; set => SetFigure(ref field, value); }
    public float AFPop { get; set => SetFigure(ref field, value); }

    public float Singing { get; set => SetFigure(ref field, value); }
    public float Rapping { get; set => SetFigure(ref field, value); }
    public float Screaming { get; set => SetFigure(ref field, value); }
    public float Live { get; set => SetFigure(ref field, value); }
    public float Dancing { get; set => SetFigure(ref field, value); }
    public float Songwriting { get; set => SetFigure(ref field, value); }
    public float Producing { get; set => SetFigure(ref field, value); }
    public float Talent { get; set => SetFigure(ref field, value); }
    public float Creativity { get; set => SetFigure(ref field, value); }
    public float Happiness { get; set => SetFigure(ref field, value); }
    public float Chemistry { get; set => SetFigure(ref field, value); }

    public bool IsConfirmationVisible { get; private set => SetProperty(ref field, value); }
    public DelegateCommand SaveCommand { get; }
    public DelegateCommand GoBackCommand { get; }

    /// <summary>
    /// Fractions are kept: 55.5 stays, -5 becomes 0 and 130 becomes 100.
    /// </summary>
    public static float Clamp01To100(float value) => Math.Clamp(value, 0, 100);

    /// <summary>
    /// The compiler fills in the calling property's name, so a change to Singing is announced as
    /// "Singing". The constructor's values come this way too: a stored 130 is shown as 100, and
    /// saved as 100.
    /// </summary>
    private void SetFigure(ref float field, float value, [CallerMemberName] string name = "") => SetProperty(ref field, Clamp01To100(value), name);

    /// <summary>A region's fame is the mean of all members, so all get it.</summary>
    private void Save()
    {
        // A blank or unchanged name skips the renaming, but the figures below are still saved.
        if (!string.IsNullOrWhiteSpace(BandName) && BandName != GameManager.bandName)
            Rename(BandName);
        // Collects columns with their values, so that the assignments and the parameters of the
        // update come from the same list.
        var fame = new RowValues();
        foreach (var (column, value) in new[]
            {
                ("LocalPop", LocalPop), ("USAPop", USAPop), ("UKPop", UKPop), ("EUPop", EUPop), ("CAPop", CAPop),
                ("OCPop", OCPop), ("SKPop", SKPop), ("JPPop", JPPop), ("AFPop", AFPop)
            })
        {
            fame.Add(column, value);
        }

        // Has no WHERE on purpose of the rule above: each row of bandmembers gets the same fame.
        Db.Execute($"UPDATE bandmembers SET {fame.Assignments}", fame.Values);
        var player = new RowValues();
        // Chemistry alone is rounded to a whole number, with halves going to the even neighbour:
        // 72.5 becomes 72 and 73.5 becomes 74.
        foreach (var (column, value) in new[]
            {
                ("singing", Singing), ("rapping", Rapping), ("screaming", Screaming), ("live", Live), ("dancing", Dancing), ("songwriting", Songwriting),
                ("producing", Producing), ("talent", Talent), ("creativity", Creativity), ("happiness", Happiness), ("chemistry", MathF.Round(Chemistry))
            })
        {
            player.Add(column, value);
        }

        // Skills and moods belong to the player alone, so the other members keep theirs.
        Db.Execute($"UPDATE bandmembers SET {player.Assignments} WHERE player = 1", player.Values);
    }

    /// <summary>The songs and records go with the name.</summary>
    private static void Rename(string name)
    {
        // Needs the old name, so it must run before GameManager.bandName is overwritten below.
        ActNames.Change(GameManager.bandName, name);
        Db.Execute("UPDATE bandmembers SET name = ? WHERE player = 1", name);
        // Band and player share one name here, so both are set together.
        GameManager.bandName = GameManager.playerName = name;
        // Shows the new names at once if there is a home screen; without one this does nothing.
        HomeScreen.instance?.Header.ShowNames();
    }
}
