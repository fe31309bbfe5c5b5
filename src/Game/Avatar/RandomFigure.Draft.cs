/*
 * Dresses a bare rig step by step into a finished person. Create calls DrawFace first, then one of
 * TryOn, DressForWork or the two Dress methods, and Finish last. All of them draw from one shared
 * Random, so adding, dropping or moving a draw changes everybody who comes after it in the
 * sequence. Clothes go through Put, which picks a material and relies on Wear to switch the part
 * on and give it this person's skin and hair.
 */
namespace KEL;

public static partial class RandomFigure
{
    private static readonly string[] builds = ["Skinny", "Fat1", "Muscle1", "Obese1"];
    private static readonly string[] faceShapes = ["FatFace", "SkinnyFace", "Angle"];
    private static readonly string[] necklaces = ["SingleChain", "DeepNecklace", "MultipleChain", "KELChain"];
    private static readonly string[] ties = ["BasicRed", "BasicPurple", "BasicBlue", "BasicBlack", "BasicPink"];

    /// <summary>What comes nearest to the clothes of portraits. All others have long sleeves.</summary>
    private static readonly Dictionary<string, (string Hers, string His)> asSeen = new()
    {
        ["tee"] = ("Shirt1Female", "Shirt1Male"), ["tank"] = ("ftop1", "mshirt2"), ["shirt"] = ("fshirt4", "mshirt5"),
        ["leather"] = ("TuxFemale", "TuxMale"), ["denim"] = ("TuxFemale", "TuxMale"), ["dress"] = ("Dress2Female", "")
    };
    private static readonly (string Hers, string His) longSleeves = ("fshirt4", "mshirt3");

    /// <summary>A person in the making. The order of the draws is part of who comes out.</summary>
    private sealed class Draft(RigPlan plan, Random random, Node rig, bool isMale, Likeness? like)
    {
        /// <summary>
        /// Set at the start of DrawFace, before the first Wear; a part worn earlier would get no
        /// skin or hair material.
        /// </summary>
        private Material? skin, hair;

        public void DrawFace()
        {
            // A known likeness skips the draw altogether, so the same seed gives other clothes
            // with a likeness than without one.
            var skinColour = like?.Skin ?? One(skins);
            var isDark = darkSkins.Contains(skinColour);
            skin = Tinted("DefaultSkin", skinColour);
            var hairColour = like?.Hair ?? One(isDark ? darkHair : HairColours);
            hair = Tinted("Hair", hairColour);
            // Dyed hair leaves brows and beard as they grew.
            var grown = like?.Brow ?? (dyes.Contains(hairColour) ? HairColours[0] : hairColour);
            foreach (var part in (string[])[.. plan.Lists[isMale ? "MaleBodyList" : "FemaleBodyList"], One(plan.Lists["NoseListgo"])])
                Wear(part);
            var eyes = One(plan.Lists[isMale ? "maleEyesList" : "femaleEyesList"]);
            Wear(eyes).Own(1)!.Set("_BaseColor", RigPlan.Parse(like?.Eyes ?? One(isDark ? darkEyes : EyeColours)));
            // Lids must suit both the chosen eyes and the sex. Where none does, none are worn and
            // nothing is drawn.
            string[] lids = [.. plan.Lists["lids of " + eyes].Intersect(plan.Lists[isMale ? "maleEyesBaseList" : "femaleEyesBaseList"])];
            if (lids.Length > 0)
                Wear(One(lids));
            Wear(One(plan.Lists["EyebrowListgo"])).Own(0)!.Set("_BaseColor", RigPlan.Parse(grown));
            var mouth = Wear("mouth1");
            // From 20 to 69, as the upper bound is excluded.
            mouth.Weights[mouth.Shape("Smile")] = random.Next(20, 70);
            // An empty part means bald and wears nothing. No likeness, or a haircut that the table
            // lacks, gives null and draws a style.
            if (like?.HairPart != "")
                Wear(like?.HairPart ?? One(plan.Lists[isMale ? "maleHair" : "femaleHair"]));
            // A likeness decides alone, also that there is no beard. Otherwise one man in three
            // gets one, and women use up no draw for it.
            var beard = like is not null ? like.BeardPart : isMale && random.Next(3) == 0 ? One(plan.Lists["BeardListgo"]) : null;
            if (beard is not null)
                TintBeard(Wear(beard), grown);
            if (like?.Glasses is not null)
                Wear(like.HasDarkGlasses ? "Glasses4" : "Glasses5");
        }

        /// <summary>
        /// Nothing is drawn for the shirt, whose tinted material replaces its whole list.
        /// </summary>
        public void TryOn(string shirt, bool hasLongSleeves)
        {
            Put(new(isMale ? "Pants1Male" : "Pants1Female", "BlueJeans"));
            Put(new((isMale, hasLongSleeves) switch
            {
                (true, true) => "mshirt3",
                (false, true) => "fshirt4",
                (true, _) => "Shirt1Male",
                _ => "Shirt1Female"
            })).Shared = [Tinted("BasicWhite", shirt)];
            Put(new(isMale ? "ShoesMale" : "ShoesFemale"));
        }

        /// <summary>Jacket and trousers of one colour, and a shirt that stands out from it.</summary>
        public void DressForWork(string colour)
        {
            var cloth = Tinted("BasicWhite", colour);
            // The first material is the shirt, the second the jacket: a pale suit gets a black
            // shirt, any other a white one.
            Put(new(isMale ? "TuxMale" : "TuxFemale")).Shared = [plan.Material(IsPale(cloth) ? "BasicBlack" : "BasicWhite"), cloth];
            Put(new(isMale ? "Pants1Male" : "Pants1Female")).Shared = [cloth];
            Put(new(isMale ? "ShoesMale" : "ShoesFemale"));
        }

        /// <summary>As on the portrait that may hang beside the stage.</summary>
        public void Dress(Outfit seen)
        {
            if (seen.Kind == "suit")
            {
                DressForWork(seen.Cloth);
                return;
            }
            var cloth = Tinted("BasicWhite", seen.Cloth);
            // A dress needs no bottom and skips its draws. Over dark cloth the bottom is chosen
            // from materials that aren't dark.
            var isShort = seen.Kind != "dress" && IsShort(PutBottom(isBright: IsDark(cloth)));
            var (hers, his) = asSeen.GetValueOrDefault(seen.Kind, longSleeves);
            // Jackets need two materials, with what is below them first; everything else takes the
            // one cloth.
            Put(new(isMale ? his : hers)).Shared = seen.Kind is "leather" or "denim" ? [Tinted("BasicWhite", seen.Second), cloth] : [cloth];
            PutShoes(isShort);
        }

        public void Dress(bool isEveryday)
        {
            // The first are costumes and suits.
            var kind = Math.Max(random.Next(10), isEveryday ? 3 : 0);
            var isShort = false;
            if (kind < 2)
            {
                var whole = One(isMale ? hisWholes : herWholes);
                Put(whole);
                // Only wholes with "Dress" in the part's name go on to shoes and extras;
                // "fCyberDivaEnsemble" ends here, "Dress1Female" does not.
                if (!whole.Part.Contains("Dress"))
                    return;
            }
            else if (kind == 2)
            {
                var colour = One(ties);
                Put(new(isMale ? "TuxMale" : "TuxFemale")).Shared = [plan.Material("BasicWhite"), plan.Material(colour)];
                Put(new(isMale ? "Pants1Male" : "Pants1Female", colour));
            }
            else
            {
                isShort = PutTopAndBottom();
            }
            PutShoes(isShort);
            // Someone with a likeness already has the glasses that belong to it, or none.
            if (like is null && random.Next(5) == 0)
                Wear("Glasses4");
            // The draw comes before the test for everyday clothes, so it is used up in both cases.
            if (random.Next(4) == 0 && !isEveryday)
                Wear(One(necklaces));
        }

        /// <summary>Gives it a build and a stance.</summary>
        public Node Finish()
        {
            // Drawn once for the whole figure, so that body and clothes get the same build weight
            // and keep fitting each other. That is why dressing comes before this.
            var (build, face) = (One(builds), One(faceShapes));
            var (body, head) = (random.Next(70), random.Next(80));
            foreach (var part in rig.Below<SkinnedRenderer>())
            {
                // A part without the shape is passed over.
                if (part.Shape(build) is >= 0 and var at)
                    part.Weights[at] = body;
                if (part.Name.Contains("Head") && part.Shape(face) is >= 0 and var index)
                    part.Weights[index] = head;
            }
            Figures.Pose(rig, One(plan.Lists["homeStandingBreathingPoses"]));
            return rig;
        }

        /// <returns>Whether the legs are bare.</returns>
        private bool PutTopAndBottom()
        {
            // The bottom comes first because its darkness limits the materials of the top.
            var bottom = PutBottom();
            var top = One(isMale ? hisTops : herTops);
            Put(top, isBright: IsDark(bottom.Shared[0]!));
            // Prints are parts of their own, named by sex, such as "GlobalMale", and fit only over
            // the plain shirts.
            if (top.Part.StartsWith("Shirt1") && random.Next(2) == 0)
                Wear(One(prints) + (isMale ? "Male" : "Female"));
            return IsShort(bottom);
        }

        /// <param name="isBright">Black over black would drown in a dark room.</param>
        private SkinnedRenderer PutBottom(bool isBright = false) => Put(One(isMale ? hisBottoms : herBottoms), isBright);

        /// <summary>Nobody wears boots with shorts.</summary>
        private void PutShoes(bool isShort) =>
            Put(One([.. (isMale ? hisShoes : herShoes).Where(shoes => !isShort || shoes.Part != "mBoots")]));

        /// <summary>
        /// Only this part counts as short. It is among his bottoms and not among hers, so her shoes
        /// are never narrowed down.
        /// </summary>
        private static bool IsShort(SkinnedRenderer bottom) => bottom.Name == "mshort1";

        /// <summary>
        /// Takes exactly one draw. An entry listed twice is twice as likely, and an empty list
        /// throws.
        /// </summary>
        private T One<T>(IReadOnlyList<T> from) => from[random.Next(from.Count)];

        /// <summary>
        /// Sums the three channels: 0.2 each makes 0.6 and is dark, 0.8 each makes 2.4 and is pale,
        /// 0.5 each is neither.
        /// </summary>
        private static bool IsDark(Material material) => material.Color("_BaseColor") is var c && c.R + c.G + c.B < 0.9f;
        private static bool IsPale(Material material) => material.Color("_BaseColor") is var c && c.R + c.G + c.B > 2.2f;

        /// <summary>
        /// Replaces the hair material that Wear has just given, since a beard keeps its grown
        /// colour when the hair is dyed.
        /// </summary>
        private void TintBeard(SkinnedRenderer beard, string colour) => beard.Shared = [Tinted(beard.Shared[0]!.Name, colour)];

        private Material Tinted(string name, string colour)
        {
            // A copy, so that the tint stays off the plan's own material, which other figures use.
            var material = plan.Material(name).Copy();
            material.Set("_BaseColor", RigPlan.Parse(colour));
            return material;
        }

        /// <summary>Whatever shows skin or hair shows this person's.</summary>
        private SkinnedRenderer Wear(string name)
        {
            var part = Figures.Part(rig, name);
            // Goes by material names; materials with other names, and empty places, stay as they
            // are.
            part.Shared = [.. part.Shared.Select(material => material?.Name switch { "DefaultSkin" => skin, "Hair" or "HairTips" => hair, _ => material })];
            part.Object.Active = true;
            return part;
        }

        /// <summary>
        /// Only the first material is exchanged. If the garment lists none, or all are too dark for
        /// isBright, the part keeps its own and no draw is made.
        /// </summary>
        private SkinnedRenderer Put(Garment garment, bool isBright = false)
        {
            var part = Wear(garment.Part);
            Material[] choice = [.. garment.Materials.Select(plan.Material).Where(material => !isBright || !IsDark(material))];
            if (choice.Length > 0)
                part.Shared = [One(choice), .. part.Shared.Skip(1)];
            return part;
        }
    }
}
