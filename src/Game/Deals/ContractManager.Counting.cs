namespace KEL;

/// <summary>Every record but a single counts against the deal on the day it comes out, and may bring an advance.</summary>
public static partial class ContractManager
{
    public static void OnReleaseAlbum(Discs DiscData)
    {
        switch (playerContract.ContractLength)
        {
            case "Album Cycles": CountCycle(DiscData); break;
            // No number of albums ends this one: the next advance comes when the last is earned back.
            case "Fixed Term" when DiscData is { DiscFormat: "Album", isDeluxe: false } && Attributes.recoupedAdvancesLeft <= 0: GetRecordAdvance(); break;
            case "Option Periods": CountOwed(DiscData); break;
        }
        GameManager.SaveGame();
    }

    /// <summary>Whether the label wants another album. It doesn't before its money is back.</summary>
    public static bool isLabelExercisingOption()
    {
        if (Attributes.recoupedAdvancesLeft != 0 && playerContract.AdvancesRecouped < playerContract.RecordAdvance)
            return false;
        return LabelRows.InCareer(Attributes.recordLabelID) is { } label && label.Relationship >= (label.Management == "Controlling" ? 50 : 20);
    }

    /// <summary>Pays an advance, which has to be earned back too. A petty label may keep it.</summary>
    public static void GetRecordAdvance()
    {
        var advance = playerContract.RecordAdvance;
        if (advance == 0)
            return;
        if (PettyLabel.IsInTheWay(40, LabelRows.InCatalogue(Attributes.recordLabel)))
        {
            TurnNews.TellMessage("Petty Label", $"Your record label {Attributes.recordLabel} has decided to withhold your advance of ${advance} due to your lack of professionalism.");
            return;
        }
        Attributes.AddToMoney(advance, "Advance");
        Attributes.recoupedAdvancesLeft += advance;
    }

    /// <summary>An EP gives the next album time, but is none.</summary>
    private static void CountCycle(Discs disc)
    {
        var deal = playerContract;
        deal.CycleTimeLeft = deal.CycleLength * 52;
        if (disc.DiscFormat != "Album")
            return;
        if (deal.AlbumCyclesLeft >= 1)
            GetRecordAdvance();
        deal.AlbumCyclesLeft--;
        if (deal.AlbumCyclesLeft <= 0)
            EndCurrentContract();
    }

    private static void CountOwed(Discs disc)
    {
        var deal = playerContract;
        switch (disc)
        {
            case { DiscFormat: "Album", isDeluxe: false }: PayWhileOwed(deal.AlbumsLeft--); break;
            case { DiscFormat: "Album" }: PayWhileOwed(deal.DeluxeAlbumsLeft--); break;
            case { DiscFormat: "EP" }: PayWhileOwed(deal.EPsLeft--); break;
            default: return;
        }
        if (deal is { EPsLeft: <= 0, AlbumsLeft: <= 0, DeluxeAlbumsLeft: <= 0 })
            DecideOption(deal);
    }

    private static void PayWhileOwed(int left)
    {
        if (left >= 1)
            GetRecordAdvance();
    }

    private static void DecideOption(PlayerContract deal)
    {
        if (deal.LabelOptionsLeft < 1)
        {
            EndCurrentContract();
            return;
        }
        if (!isLabelExercisingOption())
        {
            EndCurrentContract(isLabelNotExercisingOption: true);
            return;
        }
        deal.AlbumsLeft = 1;
        deal.LabelOptionsLeft--;
        TurnNews.Tell(GameManager.NewEventDetails("Label Exercises Option"));
    }
}
